using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Construction.Unlocks;

/// <summary>Decides whether a building may be unlocked.</summary>
public interface IUnlockBuildingRuleMatcher
{
    bool IsUnlocked(BuildingView building);
}

/// <inheritdoc cref="IUnlockBuildingRuleMatcher"/>
public sealed class UnlockBuildingRuleMatcher(IReadOnlyList<IUnlockBuildingRule> rules) : IUnlockBuildingRuleMatcher
{
    public bool IsUnlocked(BuildingView building) => rules.All(rule => rule.Match(building));
}

/// <summary>One condition for unlocking a building. All conditions must be met.</summary>
public interface IUnlockBuildingRule
{
    bool Match(BuildingView building);
}

/// <summary>Requires a level of the player, unless the building is already built.</summary>
public sealed class UnlockBuildingByCastleLevelUpRule(IPlayerService player) : IUnlockBuildingRule
{
    public bool Match(BuildingView building)
        => building.Level > 0 || !building.Entity.HasUnlockByCastleLevelUp
            || player.Player.Level.CurrentValue >= building.Entity.UnlockByCastleLevelUp.Data.RequiredLevel;
}

/// <summary>Requires a cleared plot.</summary>
public sealed class UnlockBuildingByResourceRule : IUnlockBuildingRule
{
    public bool Match(BuildingView building)
        => !building.Entity.HasUnlockBuildingByDestroyResources || building.Entity.UnlockBuildingByDestroyResources.Value.IsAllResourcesCollected;
}

/// <summary>
/// Requires certain levels of other buildings. A required building that does not exist here keeps the building locked for good.
/// </summary>
public sealed class UnlockBuildingByRequiredBuildingRule(IBuildingsProvider provider) : IUnlockBuildingRule, ISceneDataLoad
{
    private List<BuildingView> _buildings = [];

    public void SetSceneData(SceneLoadedDto sceneData) => _buildings = sceneData.buildings;

    public bool Match(BuildingView building)
        => building.BuildingData.RequiredBuildings.All(required
            => _buildings.Find(other => other.BuildingData.Id == required.BuildingId) is { } other && other.Level >= required.Level);

    /// <summary>
    /// Finds the first unmet requirement, so that the player can be led to it. Buildings that do not exist here are skipped.
    /// </summary>
    /// <param name="level">The required level; 0 if the required building is not built yet.</param>
    public bool HasRequiredBuildingId(BuildingData building, out string id, out int level)
    {
        var missing = provider.FindMissing(building.RequiredBuildings);
        id = missing?.BuildingId ?? "";
        level = missing is null || provider.GetBuildingViewById(id) is { Level: 0 } ? 0 : missing.Level;
        return missing is not null;
    }
}

/// <summary>Unlocks the building when the player reaches a level.</summary>
public sealed class OcUnlockByCastleLevelUp(int requiredLevel) : Role<OcUnlockByCastleLevelUp, UnlockByCastleLevelUpComponent>
{
    public int RequiredLevel => requiredLevel;
}

[Game(46)]
public sealed class UnlockByCastleLevelUpComponent : DataComponent<OcUnlockByCastleLevelUp>;
