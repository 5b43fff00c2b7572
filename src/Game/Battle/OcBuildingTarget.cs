using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle;

/// <summary>Makes a building one that can be attacked.</summary>
public sealed class OcBuildingTarget : ObjectComponent
{
    /// <summary>It stands whatever happens, and nobody chooses it.</summary>
    public bool IsNonDestructable { get; init; }

    public bool IsHighPriorityTarget { get; init; }

    /// <summary>From its middle to its walls, for those who strike it.</summary>
    public float AttackDistanceOffset { get; init; } = 2;

    protected override void Init()
    {
        base.Init();
        Entity.AddBuildingTarget(this);
    }
}
