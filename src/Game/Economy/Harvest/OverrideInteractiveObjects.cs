using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using R3;

namespace Keepshore.Game.Economy.Harvest;

/// <summary>Tells things on a building how fast they grow back, whenever its look has changed.</summary>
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
        foreach (var thing in ground?.FindAll<InteractiveObject>(alsoInactive: true) ?? [])
            thing.OverrideInteractiveObjectData(repairTime);
    }
}

/// <summary>Lets what is harvested on a building grow back faster with its level.</summary>
/// <param name="repairTimes">In seconds, from the first level on; higher levels have the last one.</param>
public sealed class OcOverrideInteractiveObjects(params IReadOnlyList<float> repairTimes) : Role<OcOverrideInteractiveObjects, OverrideInteractiveObjectsComponent>
{
    /// <summary>The tag of the field where it grows; the building itself if left out.</summary>
    public string Ground { get; init; } = "";

    /// <returns>False for what is not built, and where no times are given.</returns>
    public bool HasOverrideData(int level, out float repairTime)
    {
        repairTime = repairTimes.AtLevel(level);
        return level > 0 && repairTimes.Count > 0;
    }
}

[Game(20)]
public sealed class OverrideInteractiveObjectsComponent : DataComponent<OcOverrideInteractiveObjects>;
