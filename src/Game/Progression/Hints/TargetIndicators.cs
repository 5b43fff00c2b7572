using System.Numerics;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using R3;

namespace Keepshore.Game.Progression.Hints;

/// <summary>Makes the arrows that lead the player to something. Whoever asks for one destroys it; else it goes with its target.</summary>
public interface ITargetIndicatorsController
{
    /// <summary>
    /// So much lower an arrow hangs over a zone, where it touches the ground, since the price stands before it. Any higher, it would point at
    /// what stands behind. Who only marks the place of a zone has to ask for it.
    /// </summary>
    const float InZone = -2.1f;

    /// <summary>A large one, so much higher than usual.</summary>
    TargetIndicatorView CreateIndicator(SceneObject root, float yOffset);

    /// <summary>A smaller one.</summary>
    TargetIndicatorUnlockView CreateIndicatorCommon(SceneObject root);

    TargetIndicatorBase CreateIndicatorByArrowType(MissionArrowType arrowType, SceneObject root, float yOffset);
}

/// <inheritdoc cref="ITargetIndicatorsController"/>
public sealed class TargetIndicatorsController(IServices services, AssetStore assets) : ITargetIndicatorsController
{
    /// <summary>Where the assets keep the templates, under the names of their classes.</summary>
    public const string Folder = "Templates/Indicators";

    public TargetIndicatorView CreateIndicator(SceneObject root, float yOffset) => Create<TargetIndicatorView>(root, yOffset);

    public TargetIndicatorUnlockView CreateIndicatorCommon(SceneObject root) => Create<TargetIndicatorUnlockView>(root, 0);

    public TargetIndicatorBase CreateIndicatorByArrowType(MissionArrowType arrowType, SceneObject root, float yOffset) => arrowType switch
    {
        MissionArrowType.Tutorial => CreateIndicator(root, yOffset),
        MissionArrowType.Common => Create<TargetIndicatorUnlockView>(root, yOffset),
        _ => throw new ArgumentOutOfRangeException(nameof(arrowType)),
    };

    private T Create<T>(SceneObject root, float yOffset) where T : TargetIndicatorBase
    {
        var arrow = services.Copy(assets.Load<Template<T>>($"{Folder}/{typeof(T).Name}")!, root);
        // Zones grow out of nothing, where no place in the world can be told from another.
        float height = yOffset + (root.Get<TriggerZone>() is null ? 0 : ITargetIndicatorsController.InZone);
        arrow.Transform.LocalPosition += new Vector3(0, height, 0);
        // Over a tree it would vanish in the crown. On the ground the hero may stand before it.
        arrow.Marker.Require<Canvas>().IsInFront = height >= 0;
        return arrow;
    }
}

/// <summary>Hovers over its target. While the target is out of sight, an arrow at the screen's edge points there.</summary>
public abstract class TargetIndicatorBase : Component
{
    /// <summary>Of its hops, in metres.</summary>
    internal const float Height = .35f;

    private const float Speed = 5;

    private EdgeArrowsPresenter? _edge;
    private Clock? _clock;

    /// <summary>What is seen over the target.</summary>
    public required SceneObject Marker { get; init; }

    internal EdgeArrow? Arrow { get; set; }

    public void Construct(EdgeArrowsPresenter edge, Clock clock)
    {
        (_edge, _clock) = (edge, clock);
        if (IsLive)
            OnEnabled();
    }

    public void Show(bool isShown) => Object.IsActive = isShown;

    protected override void OnEnabled() => _edge?.Add(this);

    protected override void OnDisabled() => _edge?.Remove(this);

    protected override void OnUpdate() => Marker.Transform.LocalPosition = new Vector3(0, MathF.Abs(MathF.Sin((float)_clock!.Realtime * Speed)) * Height, 0);
}

/// <summary>Leads through the first steps.</summary>
public sealed class TargetIndicatorView : TargetIndicatorBase;

/// <summary>Shows what could be done next.</summary>
public sealed class TargetIndicatorUnlockView : TargetIndicatorBase;

/// <summary>Draws the arrows at the screen's edge.</summary>
public sealed class EdgeArrowsPresenter(CameraSystem cameras, ScreenPanels panels, BuildingSigns signs, ICharactersController characters) : UiPresenter<EdgeArrowsView>
{
    /// <summary>From the middle of an arrow to its edge, in units of the canvas. Nearer to the edge of the screen a marker counts as out of sight.</summary>
    private const float Reach = 50;

    /// <summary>Of the way to the middle, by which an arrow makes way for a panel or a sign.</summary>
    private const float Share = .02f;

    /// <summary>No arrow comes closer to the middle, as a part of its way.</summary>
    private const float Least = .3f;

    /// <summary>Metres from its target at which the hero has come to it.</summary>
    private const float Reached = 1.3f;

    private readonly List<TargetIndicatorBase> _indicators = [];

    public override void Initialize()
    {
        base.Initialize();
        cameras.Moved.Subscribe(Draw).TiedTo(Disposables);
    }

    internal void Add(TargetIndicatorBase indicator)
    {
        if (!_indicators.Contains(indicator))
            _indicators.Add(indicator);
    }

    internal void Remove(TargetIndicatorBase indicator)
    {
        _indicators.Remove(indicator);
        Release(indicator);
    }

    private void Draw(View view)
    {
        if (_indicators.Count == 0)
            return;
        // Asking for its size lays the canvas out, if nobody has drawn it yet.
        float reach = Reach * view.Size.Y / View.Object.Require<Rect>().Size.Y;
        var (middle, room) = (view.Size / 2, view.Size / 2 - new Vector2(reach));
        foreach (var indicator in _indicators)
        {
            var point = view.ToScreen(indicator.Transform.Position);
            var way = point.Place - middle;
            // It hops, and no part of it may be covered meanwhile.
            var top = view.ToScreen(indicator.Transform.Position + Vector3.UnitY * TargetIndicatorBase.Height);
            var area = Area.Round(point.Place, reach).With(Area.Round(top.Place, reach));
            bool isSeen = point.IsAhead && Vector2.Clamp(way, -room, room) == way && !panels.Cover(area);
            indicator.Marker.IsActive = isSeen && !IsReached(indicator) && !signs.IsBeforeHero(area);
            if (isSeen)
                Release(indicator);
            else
                Point((indicator.Arrow ??= View.Arrows.GetFirstAvailable()).Transform, middle, way, room, reach, FindFoot(view, indicator));
        }
    }

    /// <summary>Whoever stands there is led no more.</summary>
    private bool IsReached(TargetIndicatorBase indicator)
        => characters.PlayerMain is { } hero && CharactersHelper.FlatDistance(hero.Transform.Position, indicator.Transform.Position) < Reached;

    /// <summary>On the way from the middle to the target, as near to the edge as panels and signs allow.</summary>
    /// <param name="foot">Where the target stands, if that is in front of the viewer.</param>
    private void Point(Transform arrow, Vector2 middle, Vector2 way, Vector2 room, float reach, Vector2? foot)
    {
        var most = room / Vector2.Max(Vector2.Abs(way), Vector2.One);
        var (edge, share) = (way * Math.Min(most.X, most.Y), 1f);
        while (share > Least && Area.Round(middle + edge * share, reach) is var area && (panels.Cover(area) || signs.Cover(area)))
            share -= Share;
        var place = middle + edge * share;
        // A panel may cover only the marker of a target that is seen itself.
        var towards = foot is { } goal ? goal - place : way;
        arrow.Position = new Vector3(place, 0);
        arrow.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(towards.Y, towards.X) - MathF.PI / 2);
    }

    private static Vector2? FindFoot(View view, TargetIndicatorBase indicator)
        => indicator.Object.Parent is { } target && view.ToScreen(target.Transform.Position) is { IsAhead: true, Place: var place } ? place : null;

    private void Release(TargetIndicatorBase indicator)
    {
        if (indicator.Arrow is { IsGone: false } arrow)
            View.Arrows.Release(arrow);
        indicator.Arrow = null;
    }
}

/// <summary>The layer of the arrows at the screen's edge.</summary>
public sealed class EdgeArrowsView(Template<EdgeArrow> arrow) : UiView
{
    public TemplatePool<EdgeArrow> Arrows { get; private set; } = null!;

    protected override void OnCreated() => Arrows = new TemplatePool<EdgeArrow>(arrow, Object, 1);
}

/// <summary>Points up as long as nobody turns it.</summary>
public sealed class EdgeArrow : Component;
