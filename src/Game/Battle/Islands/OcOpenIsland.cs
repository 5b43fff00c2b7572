using Keepshore.Engine.Objects;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle.Islands;

/// <summary>A gate that opens the next part of the island.</summary>
public sealed class OcOpenIsland : Role<OcOpenIsland, OpenIslandComponent>
{
    /// <summary>What is seen only while it is open.</summary>
    public IReadOnlyList<SceneObject> showObjects { get; init; } = [];

    /// <summary>Of several open gates the one with the highest counts.</summary>
    public int SortOrder { get; init; }

    /// <summary>Where the view begins when the level opens.</summary>
    public SceneObject? OpenIslandCameraTargetPoint { get; init; }

    /// <summary>Where the ring of the ballista starts.</summary>
    public SceneObject? BallistaTargetPoint { get; init; }

    /// <summary>The boxes that the ring of the ballista can reach. The scale of each object is its size in metres.</summary>
    public IReadOnlyList<SceneObject> BallistaTargetIndicatorMoveZones { get; init; } = [];

    /// <summary>Open as soon as the level begins.</summary>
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
