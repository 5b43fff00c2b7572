using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using R3;

namespace Keepshore.Game.Buildings;

/// <summary>Knows which buildings of the level stand and which can be had, and keeps that in the save.</summary>
public interface IBuildingsController
{
    /// <summary>Enemy buildings that can still be brought down.</summary>
    int LeftEnemyBuildings { get; }

    Observable<BuildingView> OnBuildingActivate { get; }

    Observable<BuildingView> OnBuildingUnlock { get; }

    Observable<BuildingView> OnBuildingBuild { get; }

    Observable<BuildingView> OnBuildingBuildPrepare { get; }

    /// <summary>While it is set, buildings that could be had wait: something else is being shown.</summary>
    bool BlockUnlockBuilding { get; set; }

    void UnlockBlockedBuildings();

    /// <summary>Builds everything that has a build zone, for nothing and whatever it needs.</summary>
    void BuildAllBuildings();

    /// <summary>Strikes every enemy building harder than any can bear.</summary>
    void DestroyAllEnemyBuildings();

    /// <summary>All rules agree.</summary>
    bool IsUnlocked(BuildingView building);

    /// <summary>Gives buildings their state at the start.</summary>
    void PrepareBuildings(IReadOnlyList<BuildingView> buildings);

    void RestoreState(GameEntity entity, BuildingVo building);

    /// <summary>Gives back what was paid and what was under way.</summary>
    void RestoreBuildingProgressData(GameEntity entity);

    void CheckUnlockBuildings();

    /// <returns>True when it was unlocked by this call.</returns>
    bool CheckUnlockBuilding(BuildingView building);

    /// <summary>Writes the building's level into the document, and asks for no write.</summary>
    void SaveBuildingData(BuildingView view);
}
