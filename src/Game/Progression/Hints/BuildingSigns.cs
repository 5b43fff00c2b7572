using Keepshore.Engine.Cameras;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Progression.Hints;

/// <summary>
/// Decides what the marks with prices show, and which signs at buildings and over people are visible: wishes, timers, offers and speech bubbles.
/// No sign covers another one or the hero, or is covered by a panel. The signs of the mark at which the hero rests come first, then the others by
/// distance.
/// </summary>
public sealed class BuildingSigns(
    Scene scene, CanvasSystem canvases, CameraSystem cameras, CameraDirector director, ScreenPanels panels, ICharactersController characters,
    Clock clock) : ILateTickable
{
    /// <summary>Interval between two updates, in frames of 1/30 second.</summary>
    private const int UpdateInterval = 4;

    /// <summary>Maximum distance that the hero moves between two updates while he rests, in metres.</summary>
    private const float RestDistance = .05f;

    /// <summary>Radius of a ball around a sign's position that contains all of the sign, in metres.</summary>
    private const float MaxRadius = 4;

    private const float HeroHeight = 1.9f;

    /// <summary>Half of the hero's width, as a share of his height.</summary>
    private const float HeroHalfWidth = .25f;

    /// <summary>Maximum distance from the hero to a sign that he sees as his while no mark is near, in metres. Some offers have no mark.</summary>
    private const float SignDistance = 5.5f;

    /// <summary>Maximum distance from the hero, or from the place that the camera shows, at which a price on the ground can be read, in metres.</summary>
    private const float PriceDistance = 11;

    /// <summary>
    /// Minimum distance from the viewer to a sign, as a share of his distance to what the camera shows. Nearer ones at the lower edge would look huge.
    /// </summary>
    private const float MinDepth = .6f;

    /// <summary>Distance that the camera moves at most while a sign keeps its place, in metres. The hero's camera moves less after he has stopped.</summary>
    private const float MaxViewShift = 3;

    /// <summary>Gap to leave around a sign, in canvas units.</summary>
    private const float Gap = 8;

    /// <summary>Additional gap between a sign and the panels, in canvas units. Without it, a sign beside the goal would look like a part of it.</summary>
    private const float PanelGap = 14;

    /// <summary>Distance between two places that are tried for a sign, in canvas units, and their number in each direction.</summary>
    private const int PlaceDistance = 24, Places = 24;

    /// <summary>Bonus for visible signs when sorting by distance, in metres. Without it, two equally distant signs would take turns.</summary>
    private const float VisibleBonus = 1.5f;

    /// <summary>Directions in which a sign can move: first down, where it doesn't hide the building.</summary>
    private static readonly Vector2[] Directions = [new(0, -1), new(0, 1), new(-1, 0), new(1, 0), new(-1, -1), new(1, -1), new(-1, 1), new(1, 1)];

    private readonly LiveSet<BuildingSign> _signs = scene.Live<BuildingSign>();
    private readonly LiveSet<TriggerZone> _zones = scene.Live<TriggerZone>();
    private readonly LiveSet<TargetIndicatorBase> _arrows = scene.Live<TargetIndicatorBase>();
    private readonly List<BuildingSign> _inSight = [];
    private readonly List<Area> _taken = [], _graphics = [];

    /// <summary>The parts of the screen where the hero and the signs of his mark are.</summary>
    private readonly List<Area> _ofHero = [];

    /// <summary>The parts of the screen where signs are visible.</summary>
    private readonly List<Area> _shown = [];

    private Vector3 _heroPlace;

    public void LateTick()
    {
        // Signs are not changed while a window is open.
        if (!clock.Every(UpdateInterval) || characters.PlayerMain is not { } hero || canvases.FocusHolder is not null)
            return;
        bool isResting = Vector3.Distance(hero.Transform.Position, _heroPlace) < RestDistance && director.IsIdle;
        _heroPlace = hero.Transform.Position;
        var (mark, body) = (isResting ? hero.TriggerZone : null, MeasureHero(hero));
        ShowPrices(mark, isOpening: mark is { Use: ZoneUse.Opens, IsActive: false, CanActivate: true });
        ChooseSigns(isResting, mark);
        _shown.Clear();
        _taken.Clear();
        _ofHero.Clear();
        _ofHero.Add(body);
        var ground = mark?.CanvasTriggerZone?.Mark is { IsLive: true } canvas ? canvases.AreaOf(canvas.Rect) : (Area?)null;
        PlaceSigns(areAtHero: true, ground);
        // Arrows that guide the player come before all signs but those of his mark.
        foreach (var arrow in _arrows)
        {
            if (arrow.Marker.IsActive)
                canvases.CollectGraphicAreas(arrow.Marker, _taken);
        }
        PlaceSigns(areAtHero: false, ground: null);
    }

    /// <summary>Returns whether the hero, a visible sign or an arrow overlaps this part of the screen.</summary>
    public bool Cover(Area area) => area.OverlapsAny(_taken) || IsBeforeHero(area);

    /// <summary>Returns whether something in this part of the screen would hide the hero or the signs of his mark.</summary>
    public bool IsBeforeHero(Area area) => area.OverlapsAny(_ofHero);

    /// <summary>Shows on each mark with a price as much as the player can read now.</summary>
    /// <param name="mark">The mark at which the hero rests.</param>
    /// <param name="isOpening">Whether the mark is about to open a window, which explains the price itself.</param>
    private void ShowPrices(TriggerZone? mark, bool isOpening)
    {
        var middle = director.Focus.Transform.Position;
        foreach (var zone in _zones)
        {
            if (zone.CanvasTriggerZone is not CanvasBuild price)
                continue;
            float distance = middle.FlatDistanceTo(zone.Transform.Position);
            price.Show(zone == mark && !isOpening
                ? PriceDetail.Plate : distance < PriceDistance && !IsCovered(price) ? PriceDetail.Price : PriceDetail.Symbol);
        }
    }

    /// <summary>Lists the signs for which there should be room, in the order in which they are placed, and hides the others.</summary>
    /// <param name="mark">The mark at which the hero rests.</param>
    private void ChooseSigns(bool isResting, TriggerZone? mark)
    {
        _inSight.Clear();
        var viewer = cameras.View.Position;
        float minDepth = MinDepth * Vector3.Distance(viewer, director.Focus.Transform.Position);
        foreach (var sign in _signs)
        {
            if (!sign.HasGrown || !cameras.View.Sees(sign.Transform.Position, MaxRadius))
                continue;
            float distance = _heroPlace.FlatDistanceTo(sign.Transform.Position);
            sign.IsAtHero = isResting && (mark is null ? distance < SignDistance && !(sign.IsAtMarkOnly && IsClaimedOnMark(sign)) : sign.BelongsTo(mark));
            sign.SortDistance = sign.IsSeen ? distance - VisibleBonus : distance;
            if (sign.IsAtHero || distance < sign.Reach && !sign.IsAtMarkOnly && Vector3.Distance(viewer, sign.BasePosition) >= minDepth)
                _inSight.Add(sign);
            else
                sign.Show(false);
        }
        _inSight.Sort(static (a, b) => a.IsAtHero == b.IsAtHero ? a.SortDistance.CompareTo(b.SortDistance) : b.IsAtHero.CompareTo(a.IsAtHero));
    }

    /// <summary>
    /// Whether a panel, a sign or the edge of the screen covers a part of the price. What is left of a number reads as another one. A hero in front of the
    /// mark doesn't count: the price disappears only when the mark serves him.
    /// </summary>
    private bool IsCovered(CanvasBuild price)
    {
        if (price.Mark is not { } ground)
            return false;
        var area = canvases.AreaOf(ground.Rect);
        return !IsOnScreen(area) || area.OverlapsAny(_shown) || panels.Cover(area.Expanded(Gap * canvases.Screen.Scale));
    }

    /// <summary>Returns the part of the screen with the hero and the ring at his feet.</summary>
    private Area MeasureHero(CharacterView hero)
    {
        var (feet, head) = (cameras.View.ToScreen(_heroPlace), cameras.View.ToScreen(_heroPlace + Vector3.UnitY * HeroHeight));
        var halfWidth = new Vector2((head.Place.Y - feet.Place.Y) * HeroHalfWidth, 0);
        float radius = hero.Object.Get<BlobShadow>() is { } shadow ? shadow.Radius * BlobShadow.RingSize : 0;
        var ring = cameras.View.ToScreen(_heroPlace - Vector3.UnitZ * radius);
        return new Area(new Vector2(feet.Place.X - halfWidth.X, MathF.Min(feet.Place.Y, ring.Place.Y)), head.Place + halfWidth);
    }

    /// <summary>Whether the sign shows a claim for which the hero has to stand at a mark. Others are taken with a press on the sign.</summary>
    private bool IsClaimedOnMark(BuildingSign sign)
    {
        foreach (var zone in _zones)
        {
            if (zone is { Use: ZoneUse.Costs, CanvasTriggerZone: not CanvasBuild } && sign.BelongsTo(zone))
                return true;
        }
        return false;
    }

    private void PlaceSigns(bool areAtHero, Area? ground)
    {
        foreach (var sign in _inSight)
        {
            if (sign.IsAtHero == areAtHero)
                Place(sign, ground);
        }
    }

    /// <param name="ground">The mark of the hero, which his signs leave free.</param>
    private void Place(BuildingSign sign, Area? ground)
    {
        _graphics.Clear();
        canvases.CollectGraphicAreas(sign.Object, _graphics);
        if (_graphics.Count == 0)
            return;
        var (basePoint, currentPoint) = (cameras.View.ToScreen(sign.BasePosition), cameras.View.ToScreen(sign.Transform.Position));
        var area = Area.Around(_graphics).MovedBy(basePoint.Place - currentPoint.Place);
        if (FindOffset(sign, area, ground) is not { } offset)
        {
            sign.Show(false);
            return;
        }
        sign.Offset = offset;
        sign.MoveTo(offset == Vector2.Zero ? null : cameras.View.ToWorld(basePoint.Place + offset, basePoint.Depth));
        sign.Show(true);
        (sign.IsAtHero ? _ofHero : _taken).Add(area.MovedBy(offset));
        _shown.Add(area.MovedBy(offset));
    }

    /// <summary>Returns the offset to a free place, in pixels, or null. Only the signs of the hero's mark move.</summary>
    private Vector2? FindOffset(BuildingSign sign, Area area, Area? ground)
    {
        // A hidden sign needs the full gap to return, or it would flicker.
        area = area.Expanded(sign.IsSeen ? 0 : Gap * canvases.Screen.Scale);
        if (!sign.IsAtHero)
            return IsFree(area, null) ? Vector2.Zero : null;
        if (sign.IsSeen && Vector3.Distance(sign.Viewer, cameras.View.Position) < MaxViewShift && IsFree(area.MovedBy(sign.Offset), ground))
            return sign.Offset;
        sign.Viewer = cameras.View.Position;
        for (int i = 0; i < Places; i++)
        {
            foreach (var direction in Directions)
            {
                var offset = direction * i * PlaceDistance * canvases.Screen.Scale;
                if (IsFree(area.MovedBy(offset), ground))
                    return offset;
            }
        }
        return null;
    }

    private bool IsFree(Area area, Area? ground)
        => IsOnScreen(area) && !Cover(area) && !panels.Cover(area.Expanded(PanelGap * canvases.Screen.Scale)) && !(ground is { } mark && area.Overlaps(mark));

    private bool IsOnScreen(Area area) => area.Min is { X: >= 0, Y: >= 0 } && area.Max.X <= canvases.Screen.Size.X && area.Max.Y <= canvases.Screen.Size.Y;
}

/// <summary>A sign at a building or over a person, visible while <see cref="BuildingSigns"/> finds room for it.</summary>
/// <param name="reach">Maximum distance to the hero, in metres.</param>
public sealed class BuildingSign(float reach = float.PositiveInfinity) : Component
{
    private const float FadeTime = .15f;

    private TweenSystem _tweens = null!;
    private SceneObject? _zone, _building;
    private Tween _fade;

    /// <summary>The sign's own position, relative to its parent.</summary>
    private Vector3 _place;

    public float Reach => reach;

    /// <summary>Whether the sign is visible only while the hero rests at its mark, or close to a sign that needs no mark.</summary>
    public bool IsAtMarkOnly { get; set; }

    public bool IsSeen { get; private set; }

    /// <summary>Whether the sign belongs to the mark at which the hero rests or, while he rests at none, is close to him.</summary>
    internal bool IsAtHero { get; set; }

    /// <summary>Distance to the hero in metres, less a bonus while the sign is visible. The nearest signs are placed first.</summary>
    internal float SortDistance { get; set; }

    /// <summary>Current offset from its own place, in pixels.</summary>
    internal Vector2 Offset { get; set; }

    /// <summary>Where the camera was when its place was chosen.</summary>
    internal Vector3 Viewer { get; set; }

    /// <summary>Whether its zone has grown to a usable size. While the scale is near zero, positions cannot be converted.</summary>
    internal bool HasGrown => Object.Parent!.Transform.Scale.X > .5f;

    private Group Group => field ??= Object.Require<Group>();

    /// <summary>Its own place in the world, without any offset.</summary>
    internal Vector3 BasePosition => Object.Parent!.Transform.ToWorld(_place);

    public void Construct(TweenSystem tweens)
    {
        (_tweens, _zone, _building) = (tweens, Object.FindAbove<TriggerZone>()?.Object, Object.FindAbove<BuildingView>()?.Object);
        _place = Transform.LocalPosition;
        // A number that a tree or a roof covers in part reads as another number.
        Object.Require<Canvas>().IsInFront = true;
    }

    /// <summary>Resets the sign. It reappears when it has been placed again.</summary>
    protected override void OnDisabled()
    {
        _fade.Kill();
        IsSeen = false;
        Group.Alpha = 0;
    }

    /// <summary>Returns whether the sign belongs to a zone. A sign outside of all zones belongs to all zones of its building.</summary>
    internal bool BelongsTo(TriggerZone zone) => _zone is null ? _building is not null && _building == zone.Object.Parent : _zone == zone.Object;

    internal void Show(bool isSeen)
    {
        if (IsSeen == isSeen)
            return;
        IsSeen = isSeen;
        _fade.Kill();
        _fade = _tweens.Fade(Group, isSeen ? 1 : 0, FadeTime).TiedTo(this);
    }

    /// <param name="point">Target in the world; null for its own place.</param>
    internal void MoveTo(Vector3? point) => Transform.LocalPosition = point is { } other ? Object.Parent!.Transform.ToLocal(other) : _place;
}
