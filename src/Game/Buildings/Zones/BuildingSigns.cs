using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>
/// Keeps the signs at buildings readable, as names on a map: none lies over another one or under a panel of the screen.
/// First come those of the place where the hero stands, then the others from near to far. What is near makes way for the panels, and
/// nothing in the world hides it but the hero. Whoever finds no room or would hide him is quiet.
/// </summary>
public sealed class BuildingSigns(
    Scene scene, CanvasSystem canvases, CameraSystem cameras, CameraDirector director, ScreenPanels panels, ICharactersController characters, Clock clock) : ILateTickable
{
    /// <summary>Frames from one look at the screen to the next.</summary>
    private const int Pause = 4;

    /// <summary>No sign reaches farther, in metres.</summary>
    private const float Size = 4;

    /// <summary>The hero's height in metres, and his width as a part of it.</summary>
    private const float Tall = 1.9f, Slim = .4f;

    /// <summary>So near to the hero a sign makes way, and stands before trees and houses.</summary>
    private const float Near = 6;

    /// <summary>From a sign that comes or makes way to its neighbours, in units of a canvas.</summary>
    private const float Gap = 12;

    /// <summary>Who is seen gives way only to somebody nearer by so many metres. Else two would take turns.</summary>
    private const float Patience = 1.5f;

    /// <summary>On the way out from below the panels.</summary>
    private const int MostTurns = 4;

    /// <summary>Seconds for which there has to be room until one that was quiet comes again.</summary>
    private const float Rest = .5f;

    private readonly LiveSet<BuildingSign> _signs = scene.Live<BuildingSign>();
    private readonly LiveSet<TriggerZone> _zones = scene.Live<TriggerZone>();
    private readonly LiveSet<TargetIndicatorBase> _arrows = scene.Live<TargetIndicatorBase>();
    private readonly List<BuildingSign> _inSight = [];
    private readonly List<Area> _taken = [], _plates = [];
    private Area _hero;
    private float _heroDepth;

    public void LateTick()
    {
        // A window has the player's eyes for itself.
        if (!clock.Every(Pause) || characters.PlayerMain is not { } hero || canvases.FocusHolder is not null)
            return;
        var here = director.IsIdle ? FindPlace() : null;
        _inSight.Clear();
        foreach (var sign in _signs)
        {
            if (!sign.HasGrown || !cameras.View.Sees(sign.Transform.Position, Size))
                continue;
            float distance = CharactersHelper.FlatDistance(hero.Transform.Position, sign.Transform.Position);
            (sign.IsHere, sign.Rank) = (here is not null && sign.BelongsTo(here), sign.IsSeen ? distance - Patience : distance);
            if (distance < sign.Reach)
                _inSight.Add(sign);
            else
                sign.Show(false);
        }
        _inSight.Sort(static (a, b) => a.IsHere == b.IsHere ? a.Rank.CompareTo(b.Rank) : b.IsHere.CompareTo(a.IsHere));
        _taken.Clear();
        FindHero(hero.Transform.Position);
        bool isMarked = false;
        foreach (var sign in _inSight)
        {
            // Arrows that lead the player are as important as the signs of his place.
            if (!sign.IsHere && !isMarked)
            {
                isMarked = true;
                TakeForArrows();
            }
            Place(sign);
        }
    }

    /// <summary>Whether one of them is seen in this part of the screen.</summary>
    public bool Cover(Area area) => area.OverlapsAny(_taken);

    /// <summary>From the belt up. A price before his feet hides nothing of him that counts.</summary>
    private void FindHero(Vector3 place)
    {
        var (belt, head) = (cameras.View.ToScreen(place + Vector3.UnitY * Tall / 2), cameras.View.ToScreen(place + Vector3.UnitY * Tall));
        var reach = new Vector2((head.Place.Y - belt.Place.Y) * Slim, 0);
        (_hero, _heroDepth) = (new Area(belt.Place - reach, head.Place + reach), belt.Depth);
    }

    private void TakeForArrows()
    {
        foreach (var arrow in _arrows)
        {
            if (arrow.Marker.IsActive)
                canvases.CollectPlates(arrow.Marker, _taken);
        }
    }

    /// <summary>Nobody stands in two at once.</summary>
    private TriggerZone? FindPlace()
    {
        foreach (var zone in _zones)
        {
            if (zone is { IsActive: true, stopToActivate: true })
                return zone;
        }
        return null;
    }

    private void Place(BuildingSign sign)
    {
        var (home, at) = (cameras.View.ToScreen(sign.Home), cameras.View.ToScreen(sign.Transform.Position));
        _plates.Clear();
        canvases.CollectPlates(sign.Object, _plates);
        Move(home.Place - at.Place);
        bool isNear = sign.IsHere || sign.Rank < Near;
        var way = isNear ? WayOut() : Vector2.Zero;
        Move(way);
        sign.MoveTo(way == Vector2.Zero ? null : cameras.View.ToWorld(home.Place + way, home.Depth));
        // Where there is hardly room for one that is quiet, it stays so.
        float gap = sign.IsSeen ? 0 : Gap * canvases.Screen.Scale;
        bool hasRoom = IsFree(_taken, gap) && (sign.IsHere || IsFree(panels.Areas, gap));
        bool meetsHero = !sign.IsHere && _hero.OverlapsAny(_plates);
        hasRoom &= !meetsHero || home.Depth > _heroDepth;
        if (!hasRoom)
            sign.RestsUntil = clock.Time + Rest;
        hasRoom &= sign.IsHere || clock.Time >= sign.RestsUntil;
        sign.Show(hasRoom);
        sign.Canvas.IsInFront = isNear && !meetsHero;
        if (hasRoom)
            _taken.AddRange(_plates);
    }

    private void Move(Vector2 way)
    {
        for (int i = 0; i < _plates.Count; i++)
            _plates[i] = _plates[i].MovedBy(way);
    }

    private bool IsFree(IReadOnlyList<Area> others, float gap)
    {
        foreach (var plate in _plates)
        {
            if (plate.Grown(gap).OverlapsAny(others))
                return false;
        }
        return true;
    }

    /// <summary>The short way from below the panels towards the middle of the screen, in pixels. From one it may lead below the next.</summary>
    private Vector2 WayOut()
    {
        var way = Vector2.Zero;
        for (int i = 0; i < MostTurns && WayOutFrom(way) is var next && next != way; i++)
            way = next;
        return way;
    }

    private Vector2 WayOutFrom(Vector2 way)
    {
        var middle = canvases.Screen.Size / 2;
        for (int i = 0; i < panels.Areas.Count; i++)
        {
            var panel = panels.Areas[i];
            foreach (var plate in _plates)
            {
                var at = plate.MovedBy(way).Grown(Gap * canvases.Screen.Scale);
                if (!at.Overlaps(panel))
                    continue;
                float x = panel.Centre.X < middle.X ? panel.Max.X - at.Min.X : panel.Min.X - at.Max.X;
                float y = panel.Centre.Y < middle.Y ? panel.Max.Y - at.Min.Y : panel.Min.Y - at.Max.Y;
                way += MathF.Abs(x) < MathF.Abs(y) ? new Vector2(x, 0) : new Vector2(0, y);
            }
        }
        return way;
    }
}

/// <summary>A sign at a building. It is seen when <see cref="BuildingSigns"/> finds room for it.</summary>
/// <param name="reach">Metres from which it is read.</param>
public sealed class BuildingSign(float reach = float.PositiveInfinity) : Component
{
    private const float FadeTime = .15f, MoveTime = .2f;

    private TweenSystem _tweens = null!;
    private SceneObject? _zone, _building;
    private Vector3 _place, _goal;
    private Tween _fade, _way;

    public float Reach => reach;

    public bool IsSeen { get; private set; }

    /// <summary>The hero stands where it belongs.</summary>
    internal bool IsHere { get; set; }

    /// <summary>The lowest one is placed first.</summary>
    internal float Rank { get; set; }

    internal double RestsUntil { get; set; }

    /// <summary>Zones grow out of nothing, where no place can be told from another.</summary>
    internal bool HasGrown => Object.Parent!.Transform.Scale.X > .5f;

    internal Canvas Canvas => field ??= Object.Require<Canvas>();

    private Group Group => field ??= Object.Require<Group>();

    /// <summary>Where it stands when no panel is in its way.</summary>
    internal Vector3 Home => Object.Parent!.Transform.ToWorld(_place);

    public void Construct(TweenSystem tweens)
    {
        (_tweens, _zone, _building) = (tweens, Object.FindAbove<TriggerZone>()?.Object, Object.FindAbove<BuildingView>()?.Object);
        _place = _goal = Transform.LocalPosition;
    }

    /// <summary>It comes again when its place is known.</summary>
    protected override void OnDisabled()
    {
        _fade.Kill();
        (IsSeen, Group.Alpha) = (false, 0);
    }

    /// <summary>One that stands in no zone belongs to all of its building.</summary>
    internal bool BelongsTo(TriggerZone zone) => _zone is null ? _building is not null && _building == zone.Object.Parent : _zone == zone.Object;

    internal void Show(bool isSeen)
    {
        if (IsSeen == isSeen)
            return;
        IsSeen = isSeen;
        _fade.Kill();
        _fade = _tweens.Fade(Group, isSeen ? 1 : 0, FadeTime).TiedTo(this);
    }

    /// <param name="point">Of the world; none for its own place.</param>
    internal void MoveTo(Vector3? point)
    {
        var goal = point is { } other ? Object.Parent!.Transform.ToLocal(other) : _place;
        if (Vector3.DistanceSquared(goal, _goal) < .001f)
            return;
        _goal = goal;
        _way.Kill();
        _way = _tweens.MoveLocal(this, goal, MoveTime).TiedTo(this);
    }
}
