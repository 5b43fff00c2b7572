using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// A gate to a part of an island. The open one decides where the camera looks first and where the ballista can aim. Each island has only
/// one, which is open from the start.
/// </summary>
public sealed class OcOpenIsland : Role<OcOpenIsland, OpenIslandComponent>
{
    /// <summary>Objects that are visible only while the gate is open.</summary>
    public IReadOnlyList<SceneObject> showObjects { get; init; } = [];

    /// <summary>If several gates are open, the one with the highest order counts.</summary>
    public int SortOrder { get; init; }

    /// <summary>The point that the camera looks at when the level starts.</summary>
    public SceneObject? OpenIslandCameraTargetPoint { get; init; }

    /// <summary>The point at which the ring of the ballista starts.</summary>
    public SceneObject? BallistaTargetPoint { get; init; }

    /// <summary>The boxes that the ring of the ballista can move in. The scale of each object is its size in metres.</summary>
    public IReadOnlyList<SceneObject> BallistaTargetIndicatorMoveZones { get; init; } = [];

    /// <summary>Whether the gate is open from the start of the level.</summary>
    public bool OpensAtStart { get; init; }

    public bool IsActivated { get; private set; }

    public void Activate(bool active)
    {
        IsActivated = active;
        foreach (var shown in showObjects)
            shown.IsActive = active;
    }

    protected override void OnStarted()
    {
        if (OpensAtStart)
            Activate(true);
    }
}

[Game(19)]
public sealed class OpenIslandComponent : DataComponent<OcOpenIsland>;
