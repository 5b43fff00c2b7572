using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Harvest;

/// <summary>Sets the time in which the objects of a building grow back, now and whenever its model changes.</summary>
public sealed class OverrideInteractiveObjectsAddedReactiveSystem(GameContext context)
    : BuildingRoleSystem<OcOverrideInteractiveObjects, OverrideInteractiveObjectsComponent>(context)
{
    protected override void SetUp(BuildingView building, OcOverrideInteractiveObjects times)
    {
        building.LevelView?.OnLevelUpdate.Subscribe(_ => Apply(building, times)).TiedTo(building);
        Apply(building, times);
    }

    private static void Apply(BuildingView building, OcOverrideInteractiveObjects times)
    {
        if (!times.HasOverrideData(building.Level, out float repairTime))
            return;
        var ground = times.Ground.Length > 0 ? building.Object.Scene?.FindTagged(times.Ground) : building.LevelView?.Object;
        foreach (var resource in ground?.FindAll<InteractiveObject>(alsoInactive: true) ?? [])
            resource.OverrideInteractiveObjectData(repairTime);
    }
}

/// <summary>The times in which the objects of a building grow back, which depend on its level.</summary>
/// <param name="repairTimes">Time in seconds for each level. Higher levels use the last one.</param>
public sealed class OcOverrideInteractiveObjects(params IReadOnlyList<float> repairTimes)
    : Role<OcOverrideInteractiveObjects, OverrideInteractiveObjectsComponent>
{
    /// <summary>Tag of the field where the objects grow; the building itself when empty.</summary>
    public string Ground { get; init; } = "";

    /// <returns>False when the building isn't built yet or no times are given.</returns>
    public bool HasOverrideData(int level, out float repairTime)
    {
        repairTime = repairTimes.AtLevel(level);
        return level > 0 && repairTimes.Count > 0;
    }
}

[Game(20)]
public sealed class OverrideInteractiveObjectsComponent : DataComponent<OcOverrideInteractiveObjects>;
