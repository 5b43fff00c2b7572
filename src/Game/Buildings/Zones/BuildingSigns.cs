using Keepshore.Engine.Cameras;
using Keepshore.Game.Characters;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>
/// Arranges the signs at buildings and over people: prices, offers, wishes, timers and speech bubbles. No sign covers another one or the
/// hero, or is covered by a panel. The signs of the hero's mark are placed first, then the others by distance. Near signs move to a free place
/// close by, where they don't cover his mark either. A sign without room is hidden.
/// </summary>
public sealed class BuildingSigns(
    Scene scene, CanvasSystem canvases, CameraSystem cameras, CameraDirector director, ScreenPanels panels, ICharactersController characters, Clock clock) : ILateTickable
{
    /// <summary>Interval between two updates, in frames of 1/30 second.</summary>
    private const int UpdateInterval = 4;

    /// <summary>Radius of a ball around a sign's position that contains all of the sign, in metres.</summary>
    private const float MaxRadius = 4;

    private const float HeroHeight = 1.9f;

    /// <summary>Half of the hero's width, as a share of his height.</summary>
    private const float HeroHalfWidth = .25f;

    /// <summary>Distance from the hero, in metres, within which a sign may move to a free place.</summary>
    private const float NearDistance = 6;

    /// <summary>Maximum distance from the hero to the centre of a mark, in metres, at which he counts as standing beside it.</summary>
    private const float MarkDistance = 3.4f;

    /// <summary>Gap to leave around a sign, in canvas units.</summary>
    private const float Gap = 8;

    /// <summary>Bonus for visible signs when sorting by distance, in metres. Without it, two equally distant signs would take turns.</summary>
    private const float VisibleBonus = 1.5f;

    /// <summary>Seconds for which there must be room before a hidden sign returns.</summary>
    private const float HiddenTime = .5f;

    private readonly LiveSet<BuildingSign> _signs = scene.Live<BuildingSign>();
    private readonly LiveSet<TriggerZone> _zones = scene.Live<TriggerZone>();
    private readonly LiveSet<TargetIndicatorBase> _arrows = scene.Live<TargetIndicatorBase>();
    private readonly List<BuildingSign> _inSight = [];
    private readonly List<Area> _taken = [], _graphics = [];

    /// <summary>The parts of the screen where the signs of the hero's mark are.</summary>
    private readonly List<Area> _heroSigns = [];

    private readonly FreeSpaceFinder _freeSpace = new();
    private Area _hero;

    public void LateTick()
    {
        // Signs are not moved while a window is open.
        if (!clock.Every(UpdateInterval) || characters.PlayerMain is not { } hero || canvases.FocusHolder is not null)
            return;
        var place = hero.Transform.Position;
        var heroMark = director.IsIdle ? FindHeroMark(hero) : null;
        _inSight.Clear();
        foreach (var sign in _signs)
        {
            if (!sign.HasGrown || !cameras.View.Sees(sign.Transform.Position, MaxRadius))
                continue;
            float distance = CharactersHelper.FlatDistance(place, sign.Transform.Position);
            sign.IsAtHero = heroMark is not null && sign.BelongsTo(heroMark);
            sign.SortDistance = sign.IsSeen ? distance - VisibleBonus : distance;
            if (distance < sign.Reach)
                _inSight.Add(sign);
            else
                sign.Show(false);
        }
        _inSight.Sort(static (a, b) => a.IsAtHero == b.IsAtHero ? a.SortDistance.CompareTo(b.SortDistance) : b.IsAtHero.CompareTo(a.IsAtHero));
        _taken.Clear();
        _heroSigns.Clear();
        MeasureHero(place);
        _freeSpace.Begin(canvases.Screen, panels.Areas, _hero);
        if (FindArea(heroMark?.CanvasTriggerZone?.Mark) is { } mark)
            _freeSpace.Take(mark);
        foreach (var sign in _inSight)
        {
            if (sign.IsAtHero)
                Place(sign);
        }
        // Arrows that guide the player come before all signs but those of his mark.
        TakeForArrows();
        foreach (var sign in _inSight)
        {
            if (!sign.IsAtHero)
                Place(sign);
        }
    }

    /// <summary>Returns whether a visible sign or arrow overlaps this part of the screen.</summary>
    public bool Cover(Area area) => area.OverlapsAny(_taken);

    /// <summary>Returns whether something in this part of the screen would hide the hero or the signs of his mark.</summary>
    public bool IsBeforeHero(Area area) => area.Overlaps(_hero) || area.OverlapsAny(_heroSigns);

    private void MeasureHero(Vector3 place)
    {
        var (feet, head) = (cameras.View.ToScreen(place), cameras.View.ToScreen(place + Vector3.UnitY * HeroHeight));
        var halfWidth = new Vector2((head.Place.Y - feet.Place.Y) * HeroHalfWidth, 0);
        _hero = new Area(feet.Place - halfWidth, head.Place + halfWidth);
    }

    private void TakeForArrows()
    {
        foreach (var arrow in _arrows)
        {
            if (!arrow.Marker.IsActive)
                continue;
            _graphics.Clear();
            canvases.CollectGraphicAreas(arrow.Marker, _graphics);
            foreach (var plate in _graphics)
                Take(plate);
        }
    }

    private void Take(Area area)
    {
        _taken.Add(area);
        _freeSpace.Take(area);
    }

    /// <summary>Returns the mark on which the hero stands, or otherwise the nearest one beside him.</summary>
    private TriggerZone? FindHeroMark(CharacterView hero)
    {
        if (hero.TriggerZone is { } mark)
            return mark;
        var (nearest, least) = (default(TriggerZone), MarkDistance);
        foreach (var zone in _zones)
        {
            if (zone is not { stopToActivate: true, CanvasTriggerZone: not null })
                continue;
            float distance = CharactersHelper.FlatDistance(hero.Transform.Position, zone.Transform.Position);
            if (distance < least)
                (nearest, least) = (zone, distance);
        }
        return nearest;
    }

    private void Place(BuildingSign sign)
    {
        _graphics.Clear();
        canvases.CollectGraphicAreas(sign.Object, _graphics);
        if (_graphics.Count == 0)
            return;
        var (basePoint, currentPoint) = (cameras.View.ToScreen(sign.BasePosition), cameras.View.ToScreen(sign.Transform.Position));
        var area = Area.Around(_graphics).MovedBy(basePoint.Place - currentPoint.Place);
        bool isNear = sign.IsAtHero || sign.SortDistance < NearDistance;
        var offset = isNear ? FindOffset(sign, area) : FindOffsetIntoView(sign, area);
        if (offset is null)
            sign.HiddenUntil = clock.Time + HiddenTime;
        bool isSeen = offset is not null && (sign.IsAtHero || clock.Time >= sign.HiddenUntil);
        sign.Show(isSeen);
        if (!isSeen)
            return;
        sign.Offset = offset!.Value;
        sign.MoveTo(sign.Offset == Vector2.Zero ? null : cameras.View.ToWorld(basePoint.Place + sign.Offset, basePoint.Depth));
        area = area.MovedBy(sign.Offset);
        Take(area);
        if (sign.IsAtHero)
            _heroSigns.Add(area);
    }

    /// <summary>
    /// Returns the offset to a free place close by, in pixels, or null. A price must not cover its own mark, so that it is clear what it is for.
    /// </summary>
    private Vector2? FindOffset(BuildingSign sign, Area area)
    {
        float gap = Gap * canvases.Screen.Scale;
        var offset = _freeSpace.Find(area.Expanded(gap), sign.Offset, FindArea(sign.Mark));
        return offset ?? (sign.IsAtHero ? _freeSpace.Find(area, sign.Offset, null) : null);
    }

    private Area? FindArea(Canvas? mark) => mark is { IsLive: true } ? canvases.AreaOf(mark.Rect) : null;

    /// <summary>Returns the offset that moves a far sign completely onto the screen, since a price that is cut off can be misread. Null if there is no room.</summary>
    private Vector2? FindOffsetIntoView(BuildingSign sign, Area area)
    {
        var offset = Vector2.Max(-area.Min, Vector2.Zero) + Vector2.Min(canvases.Screen.Size - area.Max, Vector2.Zero);
        bool isInSight = MathF.Abs(offset.X) < area.Size.X && MathF.Abs(offset.Y) < area.Size.Y;
        return isInSight && HasRoom(sign, area.MovedBy(offset)) ? offset : null;
    }

    private bool HasRoom(BuildingSign sign, Area area)
    {
        // A hidden sign needs the full gap to return, or it would flicker.
        var wide = area.Expanded(sign.IsSeen ? 0 : Gap * canvases.Screen.Scale);
        return !wide.OverlapsAny(_taken) && !panels.Cover(wide) && !area.Overlaps(_hero);
    }
}

/// <summary>A sign at a building or over a person, visible while <see cref="BuildingSigns"/> finds room for it.</summary>
/// <param name="reach">Maximum distance to the hero, in metres.</param>
public sealed class BuildingSign(float reach = float.PositiveInfinity) : Component
{
    private const float FadeTime = .15f, MoveTime = .2f;

    private TweenSystem _tweens = null!;
    private SceneObject? _zone, _building;
    private Tween _fade, _move;

    /// <summary>The sign's own position, relative to its parent.</summary>
    private Vector3 _place;

    /// <summary>The position to which the sign moves, relative to its parent.</summary>
    private Vector3 _goal;

    public float Reach => reach;

    public bool IsSeen { get; private set; }

    /// <summary>Whether the sign belongs to the mark of the hero.</summary>
    internal bool IsAtHero { get; set; }

    /// <summary>Distance to the hero in metres, less a bonus while the sign is visible. The nearest signs are placed first.</summary>
    internal float SortDistance { get; set; }

    internal double HiddenUntil { get; set; }

    /// <summary>Current offset from its own place, in pixels.</summary>
    internal Vector2 Offset { get; set; }

    /// <summary>The mark of its zone.</summary>
    internal Canvas? Mark { get; private set; }

    /// <summary>Whether its zone has grown to a usable size. While the scale is near zero, positions cannot be converted.</summary>
    internal bool HasGrown => Object.Parent!.Transform.Scale.X > .5f;

    private Group Group => field ??= Object.Require<Group>();

    /// <summary>Its own place in the world, without any offset.</summary>
    internal Vector3 BasePosition => Object.Parent!.Transform.ToWorld(_place);

    public void Construct(TweenSystem tweens)
    {
        (_tweens, _zone, _building) = (tweens, Object.FindAbove<TriggerZone>()?.Object, Object.FindAbove<BuildingView>()?.Object);
        Mark = Object.FindAbove<TriggerZone>()?.CanvasTriggerZone?.Mark;
        _place = _goal = Transform.LocalPosition;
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
    internal void MoveTo(Vector3? point)
    {
        var goal = point is { } other ? Object.Parent!.Transform.ToLocal(other) : _place;
        if (Vector3.DistanceSquared(goal, _goal) < .001f)
            return;
        _goal = goal;
        _move.Kill();
        _move = _tweens.MoveLocal(this, goal, MoveTime).TiedTo(this);
    }
}
