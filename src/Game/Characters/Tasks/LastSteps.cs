using Keepshore.Engine.Behaviour;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>
/// Lets an idle hero walk the last steps to what the player has surely stopped for. He never leaves a mark, stays close to where the player has led him, and
/// doesn't return to what the player has walked away from.
/// </summary>
/// <param name="isAtHome">Whether he does this at home, or else on islands.</param>
/// <param name="restTime">Time without input before he sets off, in seconds. The player may have stopped for something else.</param>
/// <param name="maxInactivity">Time without input after which he stays where he is, in seconds.</param>
public abstract class LastSteps(CharacterBlackboard hero, bool isAtHome, float restTime, float maxInactivity) : CharacterTask
{
    /// <summary>Maximum distance from the place where the player stopped him, in metres.</summary>
    protected const float MaxDistance = 3;

    /// <summary>The same once he has gathered something there, so that he finds more when it is used up, in metres.</summary>
    private const float MaxDistanceAtWork = 5;

    /// <summary>Distance by which he comes nearer than his tool or weapon reaches, in metres.</summary>
    protected const float Margin = .2f;

    /// <summary>Interval between two searches, in frames of 1/30 second.</summary>
    private const int SearchInterval = 6;

    /// <summary>Metres per second.</summary>
    private const float Speed = 4;

    /// <summary>Whether the player has steered the hero at all. Before that, he does nothing by himself.</summary>
    private bool _wasSteered;

    /// <summary>Whether a mark has taken something from him since the player stopped, so that this is what the player came for.</summary>
    private bool _hasPaid;

    /// <summary>Whether the player is steering, or has stopped for no more than a moment.</summary>
    private bool _isWalking;

    /// <summary>Where he goes; null while he stays.</summary>
    private Vector3? _goal;

    /// <summary>The mark at which the player's last walk began, if any. He has left it on purpose.</summary>
    private TriggerZone? _left;

    protected CharacterBlackboard Hero => hero;
    protected HeroStance Stance { get; private set; } = null!;
    protected LiveSet<TriggerZone> Marks { get; private set; } = null!;
    protected Vector3 Place => Object.Transform.Position;

    /// <summary>Where the player's last walk began and ended.</summary>
    protected (Vector3 Start, Vector3 End) Walk { get; private set; }

    /// <summary>The last mark on the player's last walk that would have served the hero there. The player may have run past it by a step.</summary>
    protected TriggerZone? Passed { get; private set; }

    /// <summary>Whether he has gathered something since the player stopped, so that this is what the player came for.</summary>
    protected bool HasWorked { get; private set; }

    protected override void OnSetUp()
    {
        base.OnSetUp();
        var services = Character.Services.Container;
        (Stance, Marks) = (services.Get<HeroStance>(), services.Get<Scene>().Live<TriggerZone>());
    }

    protected override Progress OnStep()
    {
        if (hero.CharactersController.Value.SceneController.IsTravelLevel == isAtHome || hero.InputProvider.Value is not { } input)
            return Progress.Running;
        if (input.InputVector != default)
            Follow();
        else if (input.InactivityDelayS >= restTime)
            _isWalking = false;
        bool isBusy = hero.ResourceObject.Present is not null;
        HasWorked |= isBusy && input.InputVector == default;
        _hasPaid |= Character.TriggerZone is { IsActive: true, IsTaking: true };
        if (!_wasSteered || _isWalking || isBusy || _hasPaid && !HasWorked || !Stance.IsIdle || input.InactivityDelayS > maxInactivity)
            _goal = null;
        else if (Character.Services.Clock.Every(SearchInterval))
            _goal = FindGoal();
        if (_goal is { } goal)
            WalkTo(goal);
        return Progress.Running;
    }

    /// <summary>Returns the place to which he should go now, or null if he should stay.</summary>
    protected abstract Vector3? FindGoal();

    /// <summary>
    /// Whether the player's last walk led towards something, or hardly away from it. After work, he may also have walked past what stands next to it.
    /// </summary>
    /// <param name="before">Its distance from the start of the walk, in metres.</param>
    /// <param name="now">Its distance from the end of the walk, in metres.</param>
    protected bool LedTowards(float before, float now)
    {
        const float ShortStep = .3f;
        return now - before <= (HasWorked ? MathF.Max(ShortStep, CharactersHelper.FlatDistance(Walk.Start, Walk.End) / 2) : ShortStep);
    }

    /// <inheritdoc cref="LedTowards(float, float)"/>
    protected bool LedTowards(Vector3 place) => LedTowards(CharactersHelper.FlatDistance(Walk.Start, place), CharactersHelper.FlatDistance(Walk.End, place));

    /// <summary>Returns the first place on the straight way to a point from which it is within reach.</summary>
    protected Vector3 Approach(Vector3 point, float reach)
    {
        float distance = CharactersHelper.FlatDistance(Place, point);
        return distance <= reach ? Place : Vector3.Lerp(Place, point with { Y = Place.Y }, 1 - reach / distance);
    }

    /// <summary>Whether he may go to a place where he can work or fight.</summary>
    protected bool MayGoTo(Vector3 place) => IsNear(place, reach: 0) && IsOpen(place, goal: null);

    /// <summary>Whether something within reach of his tool or weapon is near enough to the place where the player stopped him.</summary>
    /// <param name="reach">Distance at which he can work, in metres.</param>
    protected bool IsNear(Vector3 place, float reach)
        => CharactersHelper.FlatDistance(Walk.End, place) <= reach + (HasWorked ? MaxDistanceAtWork : MaxDistance);

    /// <summary>
    /// Whether the way to a place is free, and no mark but his goal would stop him. On his way to a mark, those that give him something don't count.
    /// </summary>
    protected bool IsOpen(Vector3 place, TriggerZone? goal)
    {
        // All in metres. He slides along edges, such as the shore of a bay, that the straight way crosses by no more than the tolerance.
        const float Step = .4f, Tolerance = .8f;
        float distance = CharactersHelper.FlatDistance(Place, place);
        for (float walked = Step; walked < distance + Step; walked += Step)
        {
            var next = Vector3.Lerp(Place, place, MathF.Min(1, walked / distance));
            if (Character.Services.Navigation.Nearest(next, Tolerance, GroundAreas.Walkable) is null || IsStoppedAt(next, goal))
                return false;
        }
        return true;
    }

    private void Follow()
    {
        if (!_isWalking)
            (_left, Passed) = (Stance.Mark, null);
        if (Stance.Mark is { } mark && mark != _left && Character.WillBeServed)
            Passed = mark;
        Walk = (_isWalking ? Walk.Start : Place, Place);
        (_wasSteered, _isWalking, HasWorked, _hasPaid) = (true, true, false, false);
    }

    private bool IsStoppedAt(Vector3 place, TriggerZone? goal)
    {
        foreach (var mark in Marks)
        {
            bool counts = mark.stopToActivate && mark != goal && (goal is null || mark.Use != ZoneUse.Gives);
            if (counts && Stance.ReachOf(mark).Includes(mark, place))
                return true;
        }
        return false;
    }

    private void WalkTo(Vector3 goal)
    {
        var way = (goal - Place) with { Y = 0 };
        float step = Speed * Owner.Delta;
        TurnTowards(way, hero.SpeedRotate.Value);
        if (way.Length() <= step || Character.Agent?.Walk(Vector3.Normalize(way) * step, step / 2) != true)
            _goal = null;
    }
}
