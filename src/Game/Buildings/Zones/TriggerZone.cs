using Keepshore.Engine.Input;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>
/// A place that serves the hero once he has stopped inside it, until he leaves. One without a mark may serve him, or other people by their tag, as soon as
/// they enter.
/// </summary>
public sealed class TriggerZone : Component
{
    private const float ScaleTime = .2f;

    /// <summary>Maximum speed that counts as standing, in metres per second.</summary>
    private const float StopSpeed = .1f;

    /// <summary>Time after <see cref="SetFirstActivate"/> in which an entry doesn't count, in steps.</summary>
    private const int FirstEntrySteps = 20;

    /// <summary>
    /// Time after it in which an entry counts only if the player steers, in steps: a building that has just appeared may push the hero aside.
    /// </summary>
    private const int FirstSteeredSteps = 180;

    private readonly Subject<Unit> _onActivate = new();
    private readonly Subject<Unit> _onDeactivate = new();
    private readonly Subject<bool> _onShow = new();
    private Clock _clock = null!;
    private TweenSystem _tweens = null!;
    private Control _control = null!;
    private CanvasSystem _canvases = null!;
    private InputSystem _input = null!;
    private ICharactersController _characters = null!;
    private Vector3 _startScale;
    private bool? _isShow;
    private Tween _scaleTween;
    private long _shownAt = long.MinValue / 2;

    /// <summary>Who is inside.</summary>
    private Body? _visitor;

    /// <summary>Where he was in the previous step; infinitely far in the one in which he enters.</summary>
    private Vector3 _oldPosition;

    /// <summary>Seconds for which he has been standing still.</summary>
    private float _stillTime;

    private Shape _ownShape;

    /// <summary>Whether the zone has its <see cref="GoalShape"/>.</summary>
    private bool _isWide;

    /// <summary>
    /// Whether the hero has to come again and hasn't left yet. Until then, the zone keeps its own shape even for the goal: it takes nothing from him where he
    /// has just paid, and a step off the mark and back is enough.
    /// </summary>
    private bool _isRevisit;

    /// <summary>Whether the zone has served its visitor, and whether a window has opened since.</summary>
    private bool _hasServed, _hasOpened;

    public CanvasTriggerZone? CanvasTriggerZone { get; init; }

    /// <summary>What the mark does for a hero who stops there.</summary>
    public ZoneUse Use { get; set; }

    /// <summary>Whether the zone serves only somebody who has stopped.</summary>
    public bool stopToActivate { get; init; } = true;

    /// <summary>Seconds for which he has to stand still first.</summary>
    public float stopToActivateTime { get; init; }

    /// <summary>Tag of those whom the zone serves.</summary>
    public string ActivateTag { get; init; } = CharactersHelper.MainPlayerTag;

    /// <summary>Whether the zone is serving somebody.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Whether the zone is meant to be visible, even if it is hidden for the moment.</summary>
    public bool IsMeantToShow => _isShow != false;

    public Observable<Unit> OnActivate => _onActivate;

    /// <summary>Emits when the zone stops serving, or disappears.</summary>
    public Observable<Unit> OnDeactivate => _onDeactivate;

    public Observable<bool> OnShow => _onShow;

    /// <summary>The shape of the zone while the goal leads there. It is larger, since the hero then stops there for no other reason.</summary>
    public Shape? GoalShape { get; init; }

    /// <summary>Whether the goal leads the hero here.</summary>
    public bool IsGoal
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    }

    /// <summary>Whether the zone would do something for a hero who came now. Its owner sets this; without it, the zone always would.</summary>
    internal Func<bool>? HasUse { get; set; }

    /// <summary>Whether the zone takes nothing at the moment, although it usually costs something. Its owner sets this.</summary>
    internal Func<bool>? IsFree { get; set; }

    /// <summary>Whether it is worth the hero's while to come, or to stay where he brings goods. Other marks only say their name while he stays.</summary>
    internal bool IsWorthAVisit => HasUse?.Invoke() != false || Use == ZoneUse.Takes && CanvasTriggerZone?.Stay is var (_, isNeeded) && isNeeded();

    /// <summary>Whether the zone has done all it can for this visit. Its owner sets this.</summary>
    internal bool IsDone { get; set; }

    /// <summary>Whether the zone will serve its visitor when he stops. Otherwise he has to come again.</summary>
    internal bool CanActivate { get; private set; }

    /// <summary>Whether the player sees the hero, rather than a window or what the camera shows him.</summary>
    private bool IsSeen => _canvases.FocusHolder is null && _control.IsFree(Controls.Camera);

    private bool HasWindow => (_canvases.FocusHolder ?? _canvases.FocusInviter) is not null;

    /// <summary>A price, or the window of a mark, waits until the player sees the hero. Goods change hands in the meantime.</summary>
    private bool MayServe => Use is ZoneUse.Gives or ZoneUse.Takes || IsSeen;

    /// <summary>Whether the player has stopped to use a button beside the hero, not for the mark. The mark then waits until he steers again.</summary>
    private bool IsForButton => Use != ZoneUse.Gives && !_hasServed && _canvases.Presses.Focus.IsBesideHero;

    /// <summary>Whether the visitor has to come again. What a mark has opened may have been closed.</summary>
    private bool IsAsleep => !CanActivate || IsForButton || IsActive && Use == ZoneUse.Opens && !HasWindow && (HasUse?.Invoke() ?? _hasOpened);

    public void Construct(Clock clock, TweenSystem tweens, Control control, CanvasSystem canvases, InputSystem input, ICharactersController characters)
        => (_clock, _tweens, _control, _canvases, _input, _characters, _startScale)
            = (clock, tweens, control, canvases, input, characters, Transform.LocalScale);

    public void Show(bool value)
    {
        if (_isShow == value)
            return;
        _isShow = value;
        Object.IsActive = value;
        _scaleTween.Kill();
        Transform.LocalScale = _startScale;
        if (value)
        {
            Transform.LocalScale = Vector3.Zero;
            _scaleTween = _tweens.Scale(this, _startScale, ScaleTime).InRealTime().TiedTo(this);
        }
        _onShow.OnNext(value);
    }

    /// <summary>
    /// Shows the zone at certain levels of a building, now and after each change. Whoever has paid for that level may stand where it appears.
    /// </summary>
    public void ShowAt(BuildingView building, Func<int, bool> levels)
    {
        Show(levels(building.Level));
        building.OnLevelChange.Subscribe(level =>
        {
            if (!Object.IsActiveInScene)
                SetFirstActivate();
            Show(levels(level));
        }).TiedTo(this);
    }

    /// <summary>Shows or hides the zone for the moment, which leaves <see cref="IsMeantToShow"/> as it is.</summary>
    public void ShowSimple(bool value) => Object.IsActive = value;

    /// <summary>Called before the zone appears where the hero may already stand. He has to come again.</summary>
    public void SetFirstActivate()
    {
        (_shownAt, _isRevisit) = (_clock.Step, true);
        Fit();
    }

    /// <summary>Stops serving the visitor, who has to come again.</summary>
    public void ResetState()
    {
        CanActivate = false;
        ShowStillTime(0);
        Deactivate();
    }

    protected override void OnCreated()
    {
        var volume = Object.Require<TriggerVolume>();
        volume.Entered.Where(body => body.Tag == ActivateTag).Subscribe(Enter).TiedTo(this);
        volume.Left.Where(body => body == _visitor).Subscribe(_ => Forget()).TiedTo(this);
    }

    protected override void OnUpdate()
    {
        if (GoalShape is not null)
        {
            _isRevisit = (_isRevisit || _visitor is not null && !CanActivate) && !HasLeft();
            Fit();
        }
        if (_visitor is not { } visitor || !stopToActivate)
            return;
        if (!IsActive)
            AwaitStop(visitor);
        // The money would leave unseen.
        else if (Use == ZoneUse.Costs && !IsSeen)
            Deactivate();
        _hasOpened |= IsActive && HasWindow;
        CanvasTriggerZone?.Show(IsAsleep ? MarkState.Asleep : IsActive && IsDone ? MarkState.Done : MarkState.Serves);
    }

    protected override void OnDisabled() => Forget();

    /// <summary>Whether the hero is farther away than the goal's shape reaches. While the zone grows to its size, nobody can tell.</summary>
    private bool HasLeft() => !_scaleTween.IsRunning
        && !(_characters.PlayerMain?.Object.Get<Body>() is { } hero && GoalShape!.Value.At(Transform).Overlaps(hero.Placed));

    private void Fit()
    {
        bool isWide = IsGoal && !_isRevisit;
        if (GoalShape is not { } wide || isWide == _isWide)
            return;
        _isWide = isWide;
        var volume = Object.Require<TriggerVolume>();
        (_ownShape, volume.Shape) = (volume.Shape, isWide ? wide : _ownShape);
    }

    private void Enter(Body body)
    {
        (_visitor, _oldPosition) = (body, new Vector3(float.PositiveInfinity));
        CanActivate = _clock.Step - _shownAt > (_input.IsSteering ? FirstEntrySteps : FirstSteeredSteps);
        _hasServed = _hasOpened = IsDone = false;
        if (stopToActivate)
            body.Object.Require<CharacterView>().TriggerZone = this;
        else
            Activate();
    }

    private void Forget()
    {
        if (_visitor?.Object.Get<CharacterView>() is { } hero && hero.TriggerZone == this)
            hero.TriggerZone = null;
        _visitor = null;
        ResetState();
        CanvasTriggerZone?.Show(MarkState.Free);
    }

    private void AwaitStop(Body visitor)
    {
        var position = visitor.Transform.Position;
        bool isStill = CanActivate && MayServe && !IsForButton && !_input.IsSteering
            && Vector3.Distance(position, _oldPosition) <= StopSpeed * Clock.StepLength;
        _oldPosition = position;
        ShowStillTime(isStill ? _stillTime + Clock.StepLength : 0);
        if (!isStill || _stillTime < stopToActivateTime)
            return;
        ShowStillTime(0);
        Activate();
    }

    private void ShowStillTime(float seconds)
    {
        _stillTime = seconds;
        CanvasTriggerZone?.ShowPause(seconds, stopToActivateTime);
    }

    private void Activate()
    {
        if (IsActive)
            return;
        IsActive = _hasServed = true;
        _onActivate.OnNext(Unit.Default);
    }

    private void Deactivate()
    {
        if (!IsActive)
            return;
        IsActive = false;
        _onDeactivate.OnNext(Unit.Default);
    }
}

/// <summary>What a mark does for a hero who stops there.</summary>
public enum ZoneUse
{
    /// <summary>The mark gives him something.</summary>
    Gives,

    /// <summary>The mark opens something.</summary>
    Opens,

    /// <summary>The mark takes goods from him, for a stall or a machine.</summary>
    Takes,

    /// <summary>The mark has a price.</summary>
    Costs,
}
