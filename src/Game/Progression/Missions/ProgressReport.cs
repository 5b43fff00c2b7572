/*
 * Gathers building levels, hero levels, play counts and equipment into one flat dictionary and
 * serializes it as JSON. Values are read anew at each call, and nothing is kept between calls.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Services.Scenes;
using Newtonsoft.Json;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Describes for the analytics how far the town and the hero have developed when a mission ends.</summary>
public sealed class ProgressReport(
    IGameDataController data, ISceneController scenes, IBuildingsProvider buildings, ICharactersController characters, IPlayerService players,
    IInventoryItemsProvider inventory, ISkinsController skins, GameConfig config)
{
    public string ToJson()
    {
        var values = new Dictionary<string, object>();
        // The setting is a list of ids separated by spaces; repeated spaces give no empty ids. An
        // id without a building gets no key, while an existing unbuilt one is reported with its
        // level.
        foreach (string id in config.analyticsBuildingsForLevelComplete.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (buildings.GetBuildingViewById(id) is { } building)
                values[id] = building.Level;
        }
        // Without a hero these are 0. They are raw lesson levels, one lower than the count from 1
        // that MissionUpgradeSkillXToLevelY displays.
        foreach (var (name, lesson) in ((string, EUpgradeSequenceType)[])
            [("player_attack_lvl", EUpgradeSequenceType.Damage), ("player_health_lvl", EUpgradeSequenceType.Health),
                ("player_axepower_lvl", EUpgradeSequenceType.ObjectsDamage)])
            values[name] = characters.PlayerMain?.GetUpgradeLevelByType(lesson) ?? 0;
        values["general_lvl"] = players.Player.Level.CurrentValue;
        // Without this record all the keys of the block are absent, not 0, even castle_win, which
        // doesn't come from it.
        if (data.CurrentGameData.MissionAnalyticsData is { } counts)
        {
            values["death_count"] = counts.DeathCount;
            values["hero_death_count"] = counts.HeroDeathCount;
            values["castle_count"] = counts.CastleCount;
            values["castle_win"] = scenes.CurrentLevelIndex;
            values["buildings"] = counts.BuildingsBuilds;
            values["upgrades"] = counts.BuildingsUpgrade;
        }
        values["equipped_items"] = inventory.GetEquipItemsForAnalytics();
        values["skin"] = skins.GetCurrentSkinId();
        return JsonConvert.SerializeObject(values);
    }
}
