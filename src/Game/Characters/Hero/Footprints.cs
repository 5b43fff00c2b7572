using Keepshore.Engine.Input;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Game.Characters.Hero;

/// <summary>
/// Footprints on the ground that lead the hero onto the mark of the goal, or else onto the nearest one, while he rests one step beside it. The camera looks
/// from the south, where his body hides the mark, so the player takes him to be on it.
/// </summary>
/// <param name="prints">In the order of the steps. The last two stand side by side, where the mark serves him.</param>
public sealed class Footprints(IReadOnlyList<Group> prints) : Component
{
    /// <summary>Seconds of rest after which the footprints appear. Whoever only stops for a moment on his way sees none.</summary>
    private const float RestTime = .7f;

    /// <summary>Seconds between two footprints that appear, and those in which one becomes visible.</summary>
    private const float StepTime = .07f, AppearTime = .2f;

    /// <summary>Interval between two searches, in frames of 1/30 second.</summary>
    private const int SearchInterval = 8;

    /// <summary>Maximum distance from the hero to the edge of a mark, in metres.</summary>
    private const float NearDistance = 2.9f;

    /// <summary>
    /// Maximum distance from the hero to the edge of a mark that takes coins or goods and to which no goal leads, in metres. So close, he has come for it.
    /// Nobody who only stops on his way is led to pay or to sell. In front of the mark it is larger, because his head still covers it.
    /// </summary>
    private const float TakingDistance = 1, UnderHeadDistance = 2.2f;

    /// <summary>Distance from the edge of the mark to the place where he should stand, in metres.</summary>
    private const float Inset = .5f;

    /// <summary>Half the width of the ground behind the hero that his body hides, and the distance at which footprints pass it, in metres.</summary>
    private const float HiddenHalfWidth = .7f, PassingDistance = 1;

    /// <summary>Length of a step, and the distance from the middle of the way to each foot, in metres.</summary>
    private const float StepLength = .95f, FootDistance = .2f;

    /// <summary>Height above the ground, in metres: over the marks.</summary>
    private const float Lift = .1f;

    /// <summary>Share by which a footprint that points away from the camera is longer. The camera sees the ground from a low angle.</summary>
    private const float Stretch = .45f;

    private ICharactersController _characters = null!;
    private InputSystem _input = null!;
    private NavigationSystem _navigation = null!;
    private Clock _clock = null!;
    private LiveSet<TriggerZone> _zones = null!;

    /// <summary>The mark to which the footprints lead.</summary>
    private TriggerZone? _mark;

    /// <summary>The mark that has served the hero last.</summary>
    private TriggerZone? _served;

    /// <summary>Where he was when the footprints appeared.</summary>
    private Vector3 _start;

    /// <summary>Whether the player has steered him here. Nobody is led to the mark beside which he arrives in a level.</summary>
    private bool _hasWalked;

    /// <summary>Whether the player has steered him since a mark served him. The price of the next level appears beside him when he has paid.</summary>
    private bool _hasWalkedSince;

    private float _restTime, _shownTime;
    private int _count;

    public void Construct(ICharactersController characters, InputSystem input, NavigationSystem navigation, Clock clock)
        => (_characters, _input, _navigation, _clock, _zones) = (characters, input, navigation, clock, Scene.Live<TriggerZone>());

    protected override void OnUpdate()
    {
        if (_input.IsSteering || _characters.PlayerMain is not { } hero || IsBusy(hero))
        {
            if (_input.IsSteering)
                _hasWalked = _hasWalkedSince = true;
            _restTime = 0;
            Lead(null);
            return;
        }
        _restTime += _clock.Delta;
        if (_hasWalked && _restTime >= RestTime && _clock.Every(SearchInterval))
            Lead(FindMark(hero.Transform.Position), hero.Transform.Position);
        if (_mark is not null && _shownTime <= _count * StepTime + AppearTime)
            Appear();
    }

    private bool IsBusy(CharacterView hero)
    {
        if (hero.TriggerZone is { } mark)
        {
            if (mark.IsActive)
                (_served, _hasWalkedSince) = (mark, false);
            return true;
        }
        var board = hero.Blackboard;
        return hero.IsDeath || board.ResourceObject.Present is not null || board.Target.Present is not null || board.TargetBuilding.Present is not null;
    }

    private TriggerZone? FindMark(Vector3 place)
    {
        var (nearest, min) = ((TriggerZone?)null, NearDistance);
        foreach (var zone in _zones)
        {
            if (!MayServe(zone))
                continue;
            var offset = Vector2.Abs((place - zone.Transform.Position).Flat) - new Vector2(HalfSizeOf(zone));
            float distance = Vector2.Max(offset, Vector2.Zero).Length();
            // The mark of the goal comes before all others.
            float rank = zone.IsGoal ? distance - NearDistance : distance;
            bool isInFront = offset.X <= 0 && place.Z < zone.Transform.Position.Z;
            if (rank < min && distance < ReachOf(zone, isInFront) && !_navigation.IsHidden(place + Vector3.UnitY, zone.Transform.Position + Vector3.UnitY))
                (nearest, min) = (zone, rank);
        }
        return nearest;
    }

    /// <summary>Whether the mark would do something for the hero, and hasn't just opened a window that he closed.</summary>
    private bool MayServe(TriggerZone zone)
        => zone is { stopToActivate: true, CanvasTriggerZone.Mark: not null } && zone.ActivateTag == CharactersHelper.MainPlayerTag
            && !(zone == _served && zone.Use == ZoneUse.Opens) && zone.IsWorthAVisit;

    /// <summary>Returns the distance from which footprints lead to a mark, in metres. Without a goal, nobody is led to pay a part of a price.</summary>
    /// <param name="isInFront">Whether the hero stands in front of the mark.</param>
    private float ReachOf(TriggerZone zone, bool isInFront)
    {
        float taking = isInFront ? UnderHeadDistance : TakingDistance;
        return zone switch
        {
            { IsGoal: true } => NearDistance,
            { CanvasTriggerZone: CanvasBuild price } => _hasWalkedSince && price.CanPay ? taking : 0,
            { Use: ZoneUse.Costs } when zone.IsFree?.Invoke() != true => 0,
            { Use: ZoneUse.Takes } => taking,
            _ => NearDistance,
        };
    }

    private static float HalfSizeOf(TriggerZone zone)
    {
        var ground = zone.CanvasTriggerZone!.Mark!.Rect;
        return ground.Size.X / 2 * ground.Transform.Scale.X;
    }

    private void Lead(TriggerZone? mark, Vector3 from = default)
    {
        if (mark == _mark && (mark is null || from.FlatDistanceTo(_start) < StepLength / 2))
            return;
        (_mark, _start, _shownTime, _count) = (mark, from, 0, 0);
        foreach (var print in prints)
            print.Object.IsActive = false;
        if (mark is not null)
            LayPrints(from.Flat, mark.Transform.Position.Flat, HalfSizeOf(mark) - Inset);
    }

    /// <summary>Lays the footprints along a bow that passes the ground which the hero's body hides.</summary>
    /// <param name="room">Maximum distance from the mark's middle to the place where he should stand, in each direction.</param>
    private void LayPrints(Vector2 start, Vector2 middle, float room)
    {
        var (low, high) = (middle - new Vector2(room), middle + new Vector2(room));
        var end = Vector2.Clamp(start, low, high);
        if (end == start)
            return;
        var bend = (start + end) / 2;
        if (end.Y > start.Y && MathF.Abs(end.X - start.X) < HiddenHalfWidth)
        {
            float aside = start.X + (middle.X < start.X ? -PassingDistance : PassingDistance);
            (end.X, bend) = (Math.Clamp(aside, low.X, high.X), new Vector2(aside, start.Y));
        }
        float length = (Vector2.Distance(start, bend) + Vector2.Distance(bend, end) + Vector2.Distance(start, end)) / 2;
        _count = Math.Clamp((int)MathF.Round(length / StepLength) + 1, 2, prints.Count);
        // The last two prints share the end of the way.
        int steps = _count - 1;
        for (int i = 0; i < _count; i++)
        {
            float share = MathF.Min(i + 1, steps) / steps;
            var way = Vector2.Normalize(Vector2.Lerp(bend - start, end - bend, share));
            var side = new Vector2(way.Y, -way.X) * (i % 2 == 0 ? FootDistance : -FootDistance);
            Put(prints[i].Object, Vector2.Lerp(Vector2.Lerp(start, bend, share), Vector2.Lerp(bend, end, share), share) + side, way);
        }
    }

    private void Put(SceneObject print, Vector2 place, Vector2 way)
    {
        print.Transform.Position = _navigation.OnGround(place) + new Vector3(0, Lift, 0);
        print.Transform.LocalAngles = new Vector3(90, float.RadiansToDegrees(MathF.Atan2(way.X, way.Y)), 0);
        var scale = print.Transform.LocalScale;
        print.Transform.LocalScale = scale with { Y = scale.X * (1 + MathF.Abs(way.Y) * Stretch) };
    }

    /// <summary>Shows one footprint after the other, once.</summary>
    private void Appear()
    {
        _shownTime += _clock.Delta;
        for (int i = 0; i < _count; i++)
        {
            float share = Math.Clamp((_shownTime - i * StepTime) / AppearTime, 0, 1);
            prints[i].Alpha = share;
            prints[i].Object.IsActive = share > 0;
        }
    }
}
