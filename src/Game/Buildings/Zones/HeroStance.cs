using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>Decides in each step which mark is the hero's, and whether it will serve him.</summary>
/// <remarks>
/// <list type="bullet">
/// <item>The mark under his feet is his, or else the nearest one in reach that has something to do for him, whether he walks or stands. How near he has
/// to be depends on its use (<see cref="MarkReach"/>).</item>
/// <item>On the edge of a price, he first gets the goods that lie beside it.</item>
/// <item>It will serve him if it has something to do for him (<see cref="TriggerZone.CanServe"/>), and he doesn't have to come again
/// (<see cref="HasToComeAgain"/>). The ring at his feet is golden exactly then.</item>
/// <item>It serves him when he has stood still for its pause, which begins again whenever a window has closed or a camera flight has ended. The pause of
/// a price lets him read it and go on; on that of the current goal it is short, since he came for it. A mark that has nothing to do for him doesn't fill, but
/// tells him what is missing, which a price does after a shorter pause. If he gets that while he stands there, he may want it for something else, so the
/// pause begins again.</item>
/// </list>
/// </remarks>
public sealed class HeroStance(
    Scene scene, IMainPlayerProvider players, IInputProvider input, InputSystem devices, Control control, CanvasSystem canvases, IMissionsController missions,
    ISceneController scenes, IApplicationState application, Clock clock, Lifetime lifetime) : IInitializable, IFixedTickable
{
    /// <summary>Width of the edge of a price where he may stand for the goods beside it, in metres.</summary>
    private const float PriceEdge = .6f;

    /// <summary>
    /// Pause at the price of the current goal, in seconds, and at one that takes nothing yet, but says what is missing or what the money is kept for.
    /// </summary>
    private const float ShortPause = .4f;

    /// <summary>Pause beside a mark that opens a window, in seconds. He may have stopped there for something else.</summary>
    private const float BesideWindowPause = .8f;

    /// <summary>Time without input after which a window opens again that the player didn't notice before he walked on, in seconds.</summary>
    private const float ReopenDelay = 1;

    private readonly LiveSet<TriggerZone> _zones = scene.Live<TriggerZone>();
    private readonly OpenedMark _opened = new(canvases, devices);
    private Link<CharacterView> _hero;
    private Vector3 _place;
    private bool _isWalking;

    /// <summary>The mark at which the hero stands, unless it has appeared after he stopped.</summary>
    private TriggerZone? _served;

    /// <summary>Whether the hero's last steps led towards the viewer, away from the ground that his body covers.</summary>
    private bool _isLeaving;

    /// <summary>Step in which the hero stopped; 0 if he has not walked since he appeared or lost his mark.</summary>
    private long _stoppedAt;

    /// <summary>Whether a window or a camera flight halted the hero on his way.</summary>
    private bool _wasHalted;

    /// <summary>The mark with the price of the goal for which the hero stopped, if any.</summary>
    private TriggerZone? _goal;

    /// <summary>Seconds for which the hero has been waiting for the mark to serve him.</summary>
    private float _restTime;

    /// <summary>The hero's mark, which explains itself while he rests there, even if it won't serve him.</summary>
    public TriggerZone? Mark { get; private set; }

    /// <summary>Whether he stands away from all marks, while the player sees him and could steer him.</summary>
    public bool IsIdle { get; private set; }

    /// <summary>A player who closes the game leaves his mark too, so that he gets back what he has paid of an unfinished price.</summary>
    public void Initialize() => application.OnQuit.Subscribe(_ => LoseMark()).TiedTo(lifetime);

    public void FixedTick()
    {
        var hero = players.PlayerMain is { IsDeath: false } living ? living : null;
        if (hero != _hero.Target)
            LoseMark();
        _hero = hero;
        IsIdle = false;
        if (hero is null)
            return;
        float speed = Vector3.Distance(hero.Transform.Position, _place) / Clock.StepLength;
        _place = hero.Transform.Position;
        bool isCovered = canvases.FocusHolder is not null;
        bool hasControl = !input.IsMoveBlocked && control.IsFree(Controls.Camera | Controls.Input);
        bool isFree = hasControl && !isCovered;
        // A window that has opened by itself lets him walk on at first.
        bool canWalk = isFree || hasControl && devices.SteersBesideWindow;
        _opened.Follow(_place);
        if (canWalk && input.InputVector != default)
        {
            _isLeaving = input.InputCameraVector.Z < 0;
            Walk();
        }
        else if (_isWalking)
        {
            Stop(isHalted: !canWalk);
        }
        ChooseMark(hero, speed);
        hero.WillBeServed = Mark is not null && WillServe(Mark);
        IsIdle = isFree && !_isWalking && Mark is null;
        if (_served is not null)
            Serve(_served, hero, isFree, isCovered);
    }

    /// <summary>Whether the player surely wants the mark if the hero stands near it, and it would serve him.</summary>
    public bool IsCalledBy(TriggerZone mark) => mark.stopToActivate && mark.CallsHero() && WillServe(mark);

    /// <summary>Whether the hero may go back to a mark that doesn't call him, but that the player has run past by a step: it opens what he has built.</summary>
    public bool IsWorthAStepBack(TriggerZone mark) => mark is { Use: ZoneUse.Opens, IsOffer: false } && WillServe(mark);

    /// <summary>Returns how near the hero has to come to a mark.</summary>
    public MarkReach ReachOf(TriggerZone mark) => MarkReach.Of(mark, IsGoal(mark), scenes.IsTravelLevel);

    /// <summary>Places the hero somewhere as if the player had walked him there.</summary>
    public void Put(Vector3 place)
    {
        players.PlayerMain?.Agent?.Warp(place);
        _opened.Forget();
        _isLeaving = false;
        Walk();
    }

    private void Walk()
    {
        Leave();
        _isWalking = true;
        _wasHalted = false;
    }

    private void Stop(bool isHalted)
    {
        _isWalking = false;
        _stoppedAt = clock.Step;
        _wasHalted = isHalted;
        _goal = missions.PaidMark;
    }

    /// <summary>Ends the service of the mark. No other one serves the hero before he has walked.</summary>
    private void LoseMark()
    {
        Leave();
        _isWalking = false;
        _stoppedAt = 0;
    }

    private void Leave()
    {
        _restTime = 0;
        Mark = null;
        var hero = _hero.Value;
        hero?.WillBeServed = false;
        hero?.TriggerZone = null;
        if (_served is not { } mark)
            return;
        _served = null;
        mark.CanvasTriggerZone?.ShowPause(0);
        if (mark.IsActive)
            mark.Deactivate(hero?.Object.Require<Body>());
    }

    /// <summary>Finds the hero's mark, which stays the same one while he stands there.</summary>
    private void ChooseMark(CharacterView hero, float speed)
    {
        // The mark may have closed and opened again since the last step.
        if (_served is not null && (!_served.IsLive || IsLate(_served) || !IsInReach(_served, hero, _served.DistanceTo(_place))))
            LoseMark();
        if (_served is { Use: ZoneUse.Gives } pile && !WillServe(pile) && IsOnPriceBeside(pile, hero))
            Leave();
        if (_served is not null)
            return;
        Mark = FindMark(hero);
        if (!_isWalking && Mark is { } mark && !IsLate(mark) && speed <= mark.stopToActivateSpeedTolerance)
            hero.TriggerZone = _served = mark;
    }

    /// <summary>Whether he stands on a price, which becomes his mark once he has taken all goods beside it.</summary>
    private bool IsOnPriceBeside(TriggerZone pile, CharacterView hero)
        => pile.DistanceTo(_place) > 0 && FindNearest(hero, isGift: false) is { Use: ZoneUse.Costs } price && price.DistanceTo(_place) <= 0;

    private TriggerZone? FindMark(CharacterView hero)
    {
        var mark = FindNearest(hero, isGift: false);
        if (mark is null)
            return null;
        // He may stand on the edge of a price, or on one that he can't pay, while he came for the goods beside it.
        return WillServe(mark) && !IsAtEdgeOfPrice(mark) ? mark : FindNearest(hero, isGift: true) ?? mark;
    }

    /// <param name="isGift">Whether to look only for marks that give him something now.</param>
    private TriggerZone? FindNearest(CharacterView hero, bool isGift)
    {
        var (nearest, least) = ((TriggerZone?)null, float.PositiveInfinity);
        foreach (var zone in _zones)
        {
            if (!zone.stopToActivate || !zone.Accepts(hero.Object.Tag))
                continue;
            float distance = zone.DistanceTo(_place);
            if (!IsInReach(zone, hero, distance))
                continue;
            // Only goods that lie ready are worth more than a mark right beside him.
            bool needsGoods = isGift || zone.Use == ZoneUse.Gives && distance > MarkReach.Goods.Feet;
            if (needsGoods && !(zone.Use == ZoneUse.Gives && WillServe(zone)))
                continue;
            float rank = Rank(zone, distance);
            if (rank < least)
                (nearest, least) = (zone, rank);
        }
        return nearest;
    }

    /// <summary>Returns the distance from his feet to a mark in reach, plus a penalty if he more likely came for another one.</summary>
    private float Rank(TriggerZone mark, float distance)
    {
        // More than the distance of any mark in reach.
        const float Last = 4;
        // A price under his feet tells him what he lacks, while an empty pile has nothing to say.
        float rank = WillServe(mark) || distance <= 0 && mark.Use != ZoneUse.Gives ? distance : distance + Last;
        // Beside a price, he more likely wants something that costs nothing, even if he still has to wait for it. The price of the goal comes before
        // marks that have nothing for him.
        if (distance > 0 && mark.Use == ZoneUse.Costs)
            rank += IsGoal(mark) ? MarkReach.GoalPrice.Feet : 2 * Last;
        return rank;
    }

    /// <summary>Whether he stands beside or on the edge of a price that the goal doesn't ask for. He may have come for something beside it.</summary>
    private bool IsAtEdgeOfPrice(TriggerZone mark) => mark.Use == ZoneUse.Costs && !IsGoal(mark) && mark.DepthAt(_place) <= PriceEdge;

    /// <summary>
    /// Whether the hero is near enough to a mark. While he gathers, only a mark under his feet counts, unless it gives him goods or has begun to serve him.
    /// </summary>
    /// <param name="distance">Distance from his feet to the mark, in metres.</param>
    private bool IsInReach(TriggerZone mark, CharacterView hero, float distance)
    {
        if (distance <= 0)
            return true;
        if (hero.Blackboard.ResourceObject.Present is not null && mark.Use != ZoneUse.Gives && mark != _served)
            return false;
        var reach = ReachOf(mark);
        bool hasPassed = _isLeaving && mark.Use != ZoneUse.Gives;
        return distance <= reach.Feet || !hasPassed && reach.IsCovered(mark, _place);
    }

    /// <summary>Whether the current goal asks for the mark's price, or did when the hero stopped.</summary>
    private bool IsGoal(TriggerZone mark) => mark == (_isWalking ? missions.PaidMark : _goal);

    private bool WillServe(TriggerZone mark) => !HasToComeAgain(mark) && mark.CanServe();

    /// <summary>
    /// Whether a mark does nothing for the hero before he has walked: it appeared or ended its service after he had stopped, it takes something and he
    /// was halted on his way, or he has closed its window and takes no further step on it.
    /// </summary>
    private bool HasToComeAgain(TriggerZone mark)
        => IsLate(mark) || _wasHalted && mark.IsTaking || !mark.CanActivate || _opened.HasClosed(mark, _place);

    /// <summary>Whether a mark appeared only after the hero had stopped.</summary>
    private bool IsLate(TriggerZone mark) => !_isWalking && mark.ChangedAt >= _stoppedAt;

    /// <param name="isCovered">Whether a window is open.</param>
    private void Serve(TriggerZone mark, CharacterView hero, bool isFree, bool isCovered)
    {
        if (mark.IsActive)
        {
            // The window may have been opened by the mark itself.
            bool isHalted = !isFree && mark.Use != ZoneUse.Opens;
            // What the hero has got while the mark waited is taken only after another pause.
            bool hasMore = hero.WillBeServed && mark.IsWaiting();
            if (isHalted || hasMore)
                mark.Deactivate(hero.Object.Require<Body>());
            else if (isCovered)
                _opened.Watch(mark, _place);
            else if (!mark.IsOpen())
                _opened.Close(mark, _place);
            return;
        }
        // After another window, one that opens by itself would take the player's next press.
        if (isCovered && mark.Use == ZoneUse.Opens)
            _opened.Close(mark, _place);
        if (!isFree || HasToComeAgain(mark))
        {
            _restTime = 0;
            mark.CanvasTriggerZone?.ShowPause(0);
            return;
        }
        float pause = PauseOf(mark, hero.WillBeServed);
        _restTime += Clock.StepLength;
        bool isReady = _restTime >= pause;
        mark.CanvasTriggerZone?.ShowPause(isReady || !hero.WillBeServed ? 0 : _restTime / pause);
        if (!isReady)
            return;
        _restTime = 0;
        _opened.Reopen(mark);
        mark.Activate(hero.Object.Require<Body>());
    }

    /// <summary>Returns how long the hero has to stand before the mark serves him, in seconds.</summary>
    private float PauseOf(TriggerZone mark, bool willServe)
    {
        if (_opened.HasMissed(mark))
            return ReopenDelay;
        if (mark.Use == ZoneUse.Costs && !willServe)
            return ShortPause;
        if (mark.DistanceTo(_place) <= MarkReach.Decision.Feet)
            return mark == _goal ? ShortPause : mark.Pause;
        return mark.Use == ZoneUse.Opens ? BesideWindowPause : mark.Pause;
    }
}
