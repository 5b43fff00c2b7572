using Keepshore.Engine.Assets;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Display;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Progression.Hints;

/// <summary>Creates the arrows that lead the player to a target. The caller destroys the arrow; otherwise it is destroyed with its target.</summary>
public interface ITargetIndicatorsController
{
    /// <summary>
    /// Vertical offset of an arrow over a zone, in metres. There it touches the ground, at the edge behind the price. Any higher, it
    /// would seem to point at what stands behind the zone. Callers must add it themselves when the target only marks the place of a
    /// zone, but isn't one.
    /// </summary>
    const float OffsetInZone = -2.1f;

    /// <summary>Creates a large arrow, raised by an offset in metres.</summary>
    TargetIndicatorView CreateIndicator(SceneObject root, float yOffset);

    /// <summary>Creates a small arrow.</summary>
    TargetIndicatorUnlockView CreateIndicatorCommon(SceneObject root);

    TargetIndicatorBase CreateIndicatorByArrowType(MissionArrowType arrowType, SceneObject root, float yOffset);
}

/// <inheritdoc cref="ITargetIndicatorsController"/>
public sealed class TargetIndicatorsController(IServices services, AssetStore assets) : ITargetIndicatorsController
{
    /// <summary>Asset folder of the templates, which have the names of their classes.</summary>
    public const string Folder = "Templates/Indicators";

    /// <summary>Distance from the middle of a zone with a price to the arrow at its edge, and from there to the edge itself, in metres.</summary>
    private const float ToPriceEdge = 1.4f, EdgeWidth = .1f;

    /// <summary>
    /// Vertical offset of an arrow over a pile, which is lower than a tree, in metres. Any higher, it would seem to point at the building behind.
    /// </summary>
    private const float OffsetOverPile = -1.3f;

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
        var arrow = services.Copy(assets.Require<Template<T>>($"{Folder}/{typeof(T).Name}"), root);
        // Local coordinates, since zones grow from a scale near zero, at which a position in the world can't be converted back.
        float height = yOffset + (root.Get<TriggerZone>() is null ? 0 : ITargetIndicatorsController.OffsetInZone);
        float toEdge = root.Get<TriggerZone>()?.CanvasTriggerZone?.Mark is { } mark
            ? mark.Rect.Size.Y * mark.Transform.LocalScale.Y / 2 - EdgeWidth : ToPriceEdge;
        arrow.Transform.LocalPosition += root.Get<StockFormation>() is null
            ? new Vector3(0, height, height < 0 ? toEdge : 0) : new Vector3(0, OffsetOverPile, 0);
        return arrow;
    }
}

/// <summary>Hovers over its target. While the target is out of sight, an arrow at the edge of the screen points to it.</summary>
public abstract class TargetIndicatorBase : Component
{
    /// <summary>Height of the marker's hops, in metres.</summary>
    internal const float HopHeight = .35f;

    /// <summary>Number of hops per second, times π.</summary>
    private const float HopSpeed = 5;

    private EdgeArrowsPresenter? _edge;
    private Clock? _clock;

    /// <summary>The part that is visible over the target.</summary>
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

    protected override void OnUpdate()
        => Marker.Transform.LocalPosition = new Vector3(0, MathF.Abs(MathF.Sin((float)_clock!.Realtime * HopSpeed)) * HopHeight, 0);
}

/// <summary>The large arrow.</summary>
public sealed class TargetIndicatorView : TargetIndicatorBase;

/// <summary>The small arrow.</summary>
public sealed class TargetIndicatorUnlockView : TargetIndicatorBase;

/// <summary>
/// Points to targets that are out of sight with arrows at the edge of the screen, and hides markers that the hero has reached or that would cover him.
/// </summary>
public sealed class EdgeArrowsPresenter(CameraSystem cameras, ScreenPanels panels, BuildingSigns signs, ICharactersController characters)
    : UiPresenter<EdgeArrowsView>
{
    /// <summary>
    /// Distance from the centre of an arrow to its edge, in units of the canvas. A marker that is nearer than this to
    /// the edge of the screen counts as out of sight.
    /// </summary>
    private const float ArrowRadius = 50;

    /// <summary>Distance by which an arrow is moved at a time towards the middle to avoid panels and signs, as a part of the distance to the edge.</summary>
    private const float ShareStep = .02f;

    /// <summary>Minimum distance of an arrow from the middle of the screen, as a part of the distance to the edge.</summary>
    private const float MinShare = .3f;

    /// <summary>
    /// Minimum distance of an arrow from the base of its target, in radii of the arrow, so that it covers neither a mark on the ground nor a health bar
    /// there.
    /// </summary>
    private const float BaseDistance = 1.6f;

    /// <summary>Minimum distance of an arrow from panels, in radii of the arrow. Any nearer, it would seem to point at a button.</summary>
    private const float PanelDistance = 1.4f;

    /// <summary>Maximum distance of an arrow beside the base, in radii of the arrow. Farther away, it would seem to point at something else.</summary>
    private const float FarthestBeside = 4.5f;

    /// <summary>Distance at which the hero has reached the target, so that no marker is needed, in metres.</summary>
    private const float ReachedDistance = 1.3f;

    /// <summary>
    /// Distance from which on an arrow at the edge replaces a marker that would cover the hero, in metres. Nearer, the target is plain to see.
    /// </summary>
    private const float NearDistance = 2.5f;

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

    private void Draw(View camera)
    {
        if (_indicators.Count == 0)
            return;
        // Reading the size also updates the layout of the canvas if it wasn't drawn yet.
        float radius = ArrowRadius * camera.Size.Y / View.Object.Require<Rect>().Size.Y;
        var (middle, room) = (camera.Size / 2, camera.Size / 2 - new Vector2(radius));
        foreach (var indicator in _indicators)
        {
            var point = camera.ToScreen(indicator.Transform.Position);
            var offset = point.Place - middle;
            // The marker hops, and no part of it may be covered at any height.
            var top = camera.ToScreen(indicator.Transform.Position + Vector3.UnitY * TargetIndicatorBase.HopHeight);
            var area = Area.Square(point.Place, radius).With(Area.Square(top.Place, radius));
            bool isSeen = point.IsAhead && Vector2.Clamp(offset, -room, room) == offset && !panels.Cover(area);
            bool isReached = IsWithin(indicator, ReachedDistance), coversHero = signs.IsBeforeHero(area);
            indicator.Marker.IsActive = isSeen && !isReached && !coversHero;
            if (isSeen && (!coversHero || IsWithin(indicator, NearDistance)))
                Release(indicator);
            else
                PlaceArrow((indicator.Arrow ??= View.Arrows.GetFirstAvailable()).Transform, middle, offset, room, radius, FindFoot(camera, indicator));
        }
    }

    /// <param name="distance">Distance from the hero to the target, in metres.</param>
    private bool IsWithin(TargetIndicatorBase indicator, float distance)
        => characters.PlayerMain is { } hero && hero.Transform.Position.FlatDistanceTo(indicator.Transform.Position) < distance;

    /// <summary>
    /// Places an arrow right above or beside the target's base if that is in sight. Otherwise it lies in the direction of the target from the middle of
    /// the screen, as near to the edge as panels, signs and the base allow.
    /// </summary>
    /// <param name="radius">Distance from the centre of the arrow to its edge, in pixels.</param>
    /// <param name="foot">Position of the target's base on the screen; null when it is behind the camera.</param>
    private void PlaceArrow(Transform arrow, Vector2 middle, Vector2 offset, Vector2 room, float radius, Vector2? foot)
    {
        var place = foot is { } seen && IsInRoom(seen) ? FindPlaceBeside(seen) ?? FindPlaceTowardsEdge() : FindPlaceTowardsEdge();
        // Points at the base, since the target may be on the screen with only its marker covered by a panel.
        var towards = foot is { } target ? target - place : offset;
        arrow.Position = new Vector3(place, 0);
        arrow.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(towards.Y, towards.X) - MathF.PI / 2);

        Vector2? FindPlaceBeside(Vector2 ground)
        {
            // Above the target, or between it and the middle, where the hero is: then the arrow also points in the direction in which he has to walk.
            var (aside, along) = (Vector2.UnitX * (ground.X < middle.X ? 1 : -1), Vector2.UnitY * (ground.Y < middle.Y ? 1 : -1));
            var (next, last) = MathF.Abs(ground.X - middle.X) > MathF.Abs(ground.Y - middle.Y) ? (aside, along) : (along, aside);
            ReadOnlySpan<Vector2> sides = [Vector2.UnitY, next, last, -last, -next];
            for (float distance = BaseDistance + .1f; distance < FarthestBeside; distance++)
            {
                foreach (var side in sides)
                {
                    var beside = ground + side * radius * distance;
                    if (IsInRoom(beside) && !IsTaken(beside))
                        return beside;
                }
            }
            return null;
        }

        Vector2 FindPlaceTowardsEdge()
        {
            var scale = room / Vector2.Max(Vector2.Abs(offset), Vector2.One);
            var (edge, share) = (offset * Math.Min(scale.X, scale.Y), 1f);
            while (share > MinShare && IsTaken(middle + edge * share))
                share -= ShareStep;
            return middle + edge * share;
        }

        bool IsInRoom(Vector2 at) => Vector2.Clamp(at - middle, -room, room) == at - middle;

        bool IsTaken(Vector2 at)
            => panels.Cover(Area.Square(at, radius * PanelDistance)) || signs.Cover(Area.Square(at, radius))
                || (foot is { } covered && Vector2.Distance(at, covered) < radius * BaseDistance);
    }

    private static Vector2? FindFoot(View camera, TargetIndicatorBase indicator)
        => indicator.Object.Parent is { } target && camera.ToScreen(target.Transform.Position) is { IsAhead: true, Place: var place } ? place : null;

    private void Release(TargetIndicatorBase indicator)
    {
        if (indicator.Arrow is { IsGone: false } arrow)
            View.Arrows.Release(arrow);
        indicator.Arrow = null;
    }
}

/// <summary>The layer with the arrows at the edge of the screen.</summary>
public sealed class EdgeArrowsView(Template<EdgeArrow> arrow) : UiView
{
    public TemplatePool<EdgeArrow> Arrows { get; private set; } = null!;

    protected override void OnCreated() => Arrows = new TemplatePool<EdgeArrow>(arrow, Object, 1);
}

/// <summary>An arrow at the edge of the screen. It points up at a rotation of 0.</summary>
public sealed class EdgeArrow : Component;
