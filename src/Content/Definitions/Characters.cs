using Keepshore.Content.Effects;
using Keepshore.Engine.Assets;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Tracks;
using Keepshore.Game.Shell.Sounds;

namespace Keepshore.Content.Definitions;

/// <summary>Everybody there is, friend and enemy.</summary>
public static class Characters
{
    public static void AddTo(AssetStore assets)
    {
        var coins = assets.Load<CurrencyData>(CurrencyData.Folder + "/RegularCoins")!;
        var spawn = assets.Load<SoundFxData>(SoundFxData.Folder + "/spawn");
        var hit = assets.Load<SoundFxData>(SoundFxData.Folder + "/hit");
        CharacterGroupData spears = new("GroupSpear"), archers = new("GroupArcher"), heavies = new("GroupHeavy");
        foreach (var skill in (ReadOnlySpan<ItemInventorySkillData>)
        [
            new("SpearDamage", spears, EUpgradeSequenceType.Damage), new("ArcherDamage", archers, EUpgradeSequenceType.Damage),
            new("HeavyHealth", heavies, EUpgradeSequenceType.Health),
        ])
        {
            assets.Add($"{ItemInventorySkillData.Folder}/{skill.Id}", skill);
        }

        var hero = Add("Keeper");
        hero.ReSpawnVfx = Feasts.Ring;
        hero.SpeedRotate = 10;
        hero.DamageObjects = 25;
        hero.CollectDistance = Gear.ToolReach;
        hero.MaxStack = 10;
        // The general track of tools is not for him: he learns each tool by itself.
        hero.UpgradeSequenceList = [.. assets.LoadAll<UpgradeSequence>(UpgradeSequence.Folder).Where(static track => track.Type != EUpgradeSequenceType.ObjectsDamage)];

        foreach (var (id, price, group) in (ReadOnlySpan<(string, int, CharacterGroupData?)>)
        [
            ("SoldierSpear", 1, spears), ("SoldierSword", 3, spears), ("SoldierGuard", 10, spears),
            ("ArcherHunter", 2, archers), ("ArcherRanger", 6, archers), ("ArcherWarden", 20, archers),
            ("HeavyMace", 15, heavies), ("HeavyHalberd", 30, heavies), ("HeavyPaladin", 60, heavies),
            ("Militia", 1, null), ("MilitiaVeteran", 3, null), ("Recruit", 1, null), ("RecruitVeteran", 1, null),
        ])
        {
            var soldier = Add(id);
            soldier.Price = new CurrencyAmount(coins, price);
            soldier.Group = group;
        }
        foreach (string id in (ReadOnlySpan<string>)["WorkerWood", "WorkerStone", "WorkerGrain", "Clerk", "Carrier"])
            Add(id).MaxStack = 24;
        foreach (string id in (ReadOnlySpan<string>)["Villager", "Sailor", "Merchant", "Guest"])
            Add(id);
        foreach (string id in (ReadOnlySpan<string>)["RaiderClub", "RaiderBow", "RaiderAxe", "RaiderShield", "RaiderBrute", "TowerGuard"])
            Add(id);
        Add("RaiderChief").IsBoss = true;

        CharacterData Add(string id)
        {
            var character = new CharacterData(id) { SoundUnitSpawn = spawn, SoundDamageUnit = hit, DeathVfx = Strikes.Dust };
            assets.Add($"{CharacterData.Folder}/{id}", character);
            return character;
        }
    }
}
