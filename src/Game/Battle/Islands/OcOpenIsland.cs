using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// A gate to a part of an island. The open one decides where the camera looks first and where the ballista can aim. Each island has one
/// that is open from the start. Another one opens as soon as its building has a level.
/// </summary>
public sealed class OcOpenIsland : Role<OcOpenIsland, OpenIslandComponent>
{
    /// <summary>Time in which the clouds shrink away, in seconds.</summary>
    private const float CloudTime = 2;

    private TweenSystem _tweens = null!;

    /// <summary>Objects that are visible only while the gate is open.</summary>
    public IReadOnlyList<SceneObject> showObjects { get; init; } = [];

    /// <summary>Objects that are visible only while the gate is closed.</summary>
    public IReadOnlyList<SceneObject> hideObjects { get; init; } = [];

    /// <summary>The clouds over this part of the island, which are there while the gate is closed.</summary>
    public SceneObject? CloudIslandRoot { get; init; }

    /// <summary>If several gates are open, the one with the highest order counts.</summary>
    public int SortOrder { get; init; }

    /// <summary>The point that the camera looks at when the level starts.</summary>
    public SceneObject? OpenIslandCameraTargetPoint { get; init; }

    /// <summary>The point at which the ring of the ballista starts.</summary>
    public SceneObject? BallistaTargetPoint { get; init; }

    /// <summary>The boxes that the ring of the ballista can move in. The scale of each object is its size in metres.</summary>
    public IReadOnlyList<SceneObject> BallistaTargetIndicatorMoveZones { get; init; } = [];

    /// <summary>
    /// The boxes that it can move in while soldiers fight. Otherwise, a player without soldiers could take the island from the landing.
    /// </summary>
    public IReadOnlyList<SceneObject> BallistaBattleZones { get; init; } = [];

    /// <summary>Whether the gate is open from the start of the level.</summary>
    public bool OpensAtStart { get; init; }

    public bool IsActivated { get; private set; }

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    public void Activate(bool active)
    {
        IsActivated = active;
        foreach (var shown in showObjects)
            shown.IsActive = active;
        foreach (var hidden in hideObjects)
            hidden.IsActive = !active;
        CloudIslandRoot?.IsActive = !active;
    }

    protected override void OnStarted()
    {
        if (OpensAtStart)
            Activate(true);
        else
            Object.Require<BuildingView>().OnLevelUp.Take(1).Subscribe(_ => Open()).TiedTo(this);
    }

    /// <summary>Opens the gate in the middle of a battle. The camera stays with the hero, who may be fighting.</summary>
    private void Open()
    {
        Activate(true);
        if (CloudIslandRoot is not { } clouds)
            return;
        clouds.IsActive = true;
        foreach (var cloud in clouds.Children)
            _tweens.Scale(cloud, 0, CloudTime).TiedTo(this);
        _tweens.GameDelay(CloudTime, () => clouds.IsActive = false).TiedTo(this);
    }
}

[Game(19)]
public sealed class OpenIslandComponent : DataComponent<OcOpenIsland>;
