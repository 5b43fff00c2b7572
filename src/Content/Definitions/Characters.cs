using Keepshore.Content.Effects;
using Keepshore.Content.Models.People;
using Keepshore.Content.Sounds;
using Keepshore.Engine.Assets;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;

namespace Keepshore.Content.Definitions;

/// <summary>Definitions of all characters, friends and enemies.</summary>
public static class Characters
{
    /// <summary>Id of the guard who stands on a tower and never leaves it.</summary>
    internal const string TowerGuard = "TowerGuard";

    /// <summary>
    /// Blows land at the event of their clip without a random delay, because the fighter's graph already pauses for a random time before the first blow.
    /// </summary>
    private static readonly MeleeAttackSettings Melee = new(new() { StartAttackRandomDelay = 0 });

    private static readonly RangeAttackSettings Shot = new(new(Projectiles.Arrow)
    {
        Sound = BattleSounds.ArrowShot, Speed = 17, AlwaysHit = true, StartAttackRandomDelay = 0, VfxHit = Strikes.Puff, VfxHitDestroyDelay = .5f,
    });

    private static readonly RangeAttackSettings RaiderShot = new(new(Projectiles.RaiderArrow)
    {
        Sound = BattleSounds.ArrowShot, Speed = 14, AlwaysHit = true, StartAttackRandomDelay = 0, VfxHit = Strikes.Puff, VfxHitDestroyDelay = .5f,
    });

    /// <summary>A guard on a tower shoots over all walls.</summary>
    private static readonly RangeAttackSettings TowerShot = new(RaiderShot.Data with { ShouldIgnoreRaycastToTarget = true });

    private static readonly CharacterGroupData Spears = new("GroupSpear"), Archers = new("GroupArcher"), Heavies = new("GroupHeavy");

    /// <summary>
    /// The player's soldiers, and the price of each in coins. Those of the barracks come with its level, so that its sign names everything that is taken.
    /// </summary>
    internal static readonly (string Id, int Price, CharacterGroupData? Group)[] Soldiers =
    [
        ("SoldierSpear", 0, Spears), ("SoldierSword", 0, Spears), ("SoldierGuard", 0, Spears),
        ("ArcherHunter", 0, Archers), ("ArcherRanger", 0, Archers), ("ArcherWarden", 0, Archers),
        ("HeavyMace", 0, Heavies), ("HeavyHalberd", 0, Heavies), ("HeavyPaladin", 0, Heavies),
        ("Militia", 1, null), ("MilitiaVeteran", 3, null), ("MilitiaGuard", 6, null), ("Recruit", 1, null), ("RecruitVeteran", 1, null),
    ];

    internal static readonly (string Id, IAttackSettings Attack)[] Raiders =
    [
        ("RaiderClub", Melee), ("RaiderBow", RaiderShot), ("RaiderAxe", Melee), ("RaiderShield", Melee), ("RaiderBrute", Melee),
        ("RaiderChief", Melee), (TowerGuard, TowerShot),
    ];

    /// <param name="lessons">All lessons of the hero.</param>
    public static void AddTo(AssetStore assets, IReadOnlyList<UpgradeSequence> lessons)
    {
        var coins = assets.Require<CurrencyData>(CurrencyData.Folder + "/RegularCoins");
        foreach (var skill in (ReadOnlySpan<ItemInventorySkillData>)
        [
            new("SpearDamagePercent", Spears, EUpgradeSequenceType.Damage), new("ArcherDamagePercent", Archers, EUpgradeSequenceType.Damage),
            new("HeavyHealthPercent", Heavies, EUpgradeSequenceType.Health),
        ])
        {
            assets.Add($"{ItemInventorySkillData.Folder}/{skill.Id}", skill);
        }

        var hero = Add("Keeper");
        hero.SoundDamageUnit = BattleSounds.HeroHurt;
        hero.ReSpawnVfx = Celebrations.Ring;
        hero.GetWeaponVfx = BorrowedBladeEffects.Gain;
        hero.BuffVfx = BorrowedBladeEffects.Glow;
        hero.ShieldVfx = Recovery.Shield;
        hero.SpeedRotate = 10;
        hero.DamageObjects = 25;
        // Raiders strike softly. If he healed faster, he could win alone by retreating again and again.
        hero.HealAmount = 34;
        hero.CollectDistance = Gear.ToolReach;
        hero.MaxStack = 10;
        hero.UpgradeSequenceList = [.. lessons];

        foreach (var (id, price, group) in Soldiers)
        {
            var soldier = Add(id);
            soldier.Price = new CurrencyAmount(coins, price);
            soldier.Group = group;
            soldier.Icon = PeopleLooks.Of(id).Portrait;
            soldier.AttackSettings = group == Archers ? Shot : Melee;
            soldier.IdleAgroDistance = soldier.BattleAgroDistance = 9;
            soldier.FriendHelpMode = EFriendHelpMode.Anyone;
            soldier.FriendHelpDistance = 14;
            soldier.RestoreHpVfx = Recovery.Healed;
        }
        // The price at which the next kind replaces all soldiers of a yard.
        foreach (var (id, price) in (ReadOnlySpan<(string, int)>)[("Militia", 2500), ("MilitiaVeteran", 12_000)])
            Find(id).PriceUpgrade = new CurrencyAmount(coins, price);
        // The part of a field forge's filling that each soldier uses up, and the factor for his damage.
        foreach (var (id, price) in (ReadOnlySpan<(string, int)>)[("Militia", 20), ("MilitiaVeteran", 40), ("MilitiaGuard", 50)])
            Find(id).UpgradeData = new(new CharacterUpgradeParameters(new CurrencyAmount(coins, price), 1.5f));
        foreach (string id in (ReadOnlySpan<string>)["WorkerWood", "WorkerStone", "WorkerGrain", "WorkerFish", "Clerk", "Carrier"])
            Add(id).MaxStack = 12;
        foreach (string id in (ReadOnlySpan<string>)["Villager", "Sailor", "Merchant", "Guest"])
            Add(id);
        foreach (var (id, attack) in Raiders)
        {
            var raider = Add(id);
            raider.AttackSettings = attack;
            raider.IsBoss = id == "RaiderChief";
            // A whole camp attacks together. Its raiders follow the hero as far as the landing: if they turned back before, he could heal there and win alone.
            raider.IdleAgroDistance = 8;
            raider.BattleAgroDistance = 11;
            raider.MaxDistanceFromBase = 60;
            raider.FriendHelpMode = EFriendHelpMode.Squad;
            raider.FriendHelpDistance = 14;
            raider.SwitchToAttacker = true;
        }
        // Lookouts see a hero who comes alone from farther away than the others do.
        Find("RaiderBow").KingAgroRadiusMult = 1.5f;

        // Only he can fell the strongest raiders quickly. He turns to them as soon as they are in his reach, and not before, so that he goes on striking
        // others until then.
        hero.PriorityTargets = [Find("RaiderChief"), Find("RaiderBrute")];
        (Find("RaiderChief").AgroRating, Find("RaiderBrute").AgroRating) = (2, 1);
        // While one of them is his target, everybody whom his sword hits takes this much more.
        hero.PriorityTargetAttackMultiplier = 3;
        hero.BattleAgroDistance = 0;

        CharacterData Find(string id) => assets.Require<CharacterData>($"{CharacterData.Folder}/{id}");

        CharacterData Add(string id)
        {
            var character = new CharacterData(id) { SoundUnitSpawn = BattleSounds.Spawn, SoundDamageUnit = BattleSounds.Hits, DeathVfx = Strikes.Dust };
            assets.Add($"{CharacterData.Folder}/{id}", character);
            return character;
        }
    }
}
