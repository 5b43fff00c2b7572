using System.Globalization;
using Keepshore.Game.Buildings;
using Keepshore.Game.Economy.Levels;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Creates rows for missions that have to come before others. They have no reward, since the mission that waits for them has one.</summary>
public sealed class MissionsMockGenerateProvider(IBuildingsProvider buildings, IPlayerService player)
{
    /// <summary>Id of the banner. Its level follows the player's, so a required level of it is a required player level.</summary>
    private const string PlayerLevelId = "CharacterLevel";

    /// <param name="requiredLevel">0 if the building only has to be built.</param>
    public MissionData GetMockMissionDataForBuildBuilding(string requiredId, int requiredLevel, MissionData originalMissionData) => requiredLevel switch
    {
        <= 0 => Make(originalMissionData, MissionBuildBuildingX.Kind, "ui_house_outlined", requiredId),
        _ when requiredId == PlayerLevelId => Make(originalMissionData, MissionGetLevelX.Kind, "ui_icon_star_xp_outlined", Text(requiredLevel)),
        _ => Make(originalMissionData, MissionUpgradeBuildingXToLevelY.Kind, "ui_icon_star_xp_outlined", requiredId, Text(requiredLevel)),
    };

    /// <summary>
    /// Whether a missing requirement needs a mission. A level that the player has reached doesn't: the banner follows as soon as he has taken its reward.
    /// </summary>
    public bool NeedsMission(RequiredBuildingData required)
        => required.BuildingId != PlayerLevelId || player.Player.Level.CurrentValue < required.Level;

    /// <summary>Returns the row for a missing requirement of a building or an upgrade.</summary>
    public MissionData GetMockMissionDataForBuildUpgrade(MissionData originalMissionData, RequiredBuildingData requiredBuildingData)
    {
        bool isBuilt = buildings.GetBuildingViewById(requiredBuildingData.BuildingId) is { Level: > 0 };
        return GetMockMissionDataForBuildBuilding(requiredBuildingData.BuildingId, isBuilt ? requiredBuildingData.Level : 0, originalMissionData);
    }

    public static MissionData GetMockMissionDataForUnlockBuildingByDestroyResource(MissionData originalMissionData)
        => Make(originalMissionData, MissionUnlockBuildingByDestroyResourceX.Kind, "ui_icon_tree_outlined", originalMissionData.ParamX);

    private static MissionData Make(MissionData original, string type, string icon, string x, string y = "") => new()
    {
        Number = original.Number,
        MissionType = type,
        ParamX = x,
        ParamY = y,
        IconID = icon,
        ArrowType = original.ArrowType,
        AutoCollectReward = original.AutoCollectReward,
    };

    private static string Text(int level) => level.ToString(CultureInfo.InvariantCulture);
}
