using Keepshore.Engine.Cameras;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>
/// A place on the ground that serves the hero, or other people by their tag, until he leaves: as soon as he enters it, or by default once he has come to a
/// near stop inside it.
/// </summary>
public sealed class TriggerZone : Component
{
    private const float ScaleTime = .2f;

    /// <summary>Time after <see cref="SetFirstActivate"/> in which an entry doesn't count, in steps.</summary>
    private const int FirstEntrySteps = 20;

    private readonly Subject<Body> _onActivate = new();
    private readonly Subject<Body?> _onDeactivate = new();
    private readonly Subject<bool> _onShow = new();
    private readonly Subject<Unit> _onSwitchOff = new();
    private Clock _clock = null!;
    private TweenSystem _tweens = null!;
    private Control _control = null!;
    private CanvasSystem _canvases = null!;
    private TriggerVolume _volume = null!;
    private Vector3 _startScale;
    private bool? _isShow;
    private Tween _scaleTween;
    private long _shownAt = long.MinValue / 2;

    /// <summary>The last body that entered, until it leaves.</summary>
    private Link<Body> _lastCollider;

    /// <summary>Where that body was in the previous step; infinitely far in the one in which it enters.</summary>
    private Vector3 _oldPosition;

    /// <summary>Seconds for which it has been standing still.</summary>
    private float _stopTime;

    public CanvasTriggerZone? CanvasTriggerZone { get; init; }

    /// <summary>What the mark does for a hero who stops there.</summary>
    public ZoneUse Use { get; set; }

    public bool stopToActivate { get; init; } = true;

    /// <summary>Maximum speed that counts as standing, in metres per second.</summary>
    public float stopToActivateSpeedTolerance { get; init; } = .1f;

    /// <summary>Whether the hero has to stand still for a moment first.</summary>
    public bool useStopToActivateTimer { get; init; }

    public float stopToActivateTime { get; init; } = .1f;

    /// <summary>Seconds for which the hero has to stand before the zone is activated.</summary>
    public float Pause => useStopToActivateTimer ? stopToActivateTime : 0;

    /// <summary>Whether the hero has to leave and enter the zone again before it is activated once more.</summary>
    public bool requireExit { get; init; }

    public bool NeedCheckTag { get; init; } = true;
    public string ActivateTag { get; init; } = "PlayerLeader";

    /// <summary>Whether the zone is serving somebody.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Whether the zone is meant to be visible, even if it is hidden for the moment.</summary>
    public bool IsMeantToShow => _isShow != false;

    public Observable<Body> OnActivate => _onActivate;

    /// <summary>Emits when the zone stops serving; null if the body has disappeared.</summary>
    public Observable<Body?> OnDeactivate => _onDeactivate;

    public Observable<bool> OnShow => _onShow;

    /// <summary>Emits when the zone disappears from the scene. No deactivation is reported then, even if somebody stands in it.</summary>
    public Observable<Unit> OnSwitchOff => _onSwitchOff;

    /// <summary>Whether the player sees the hero, rather than a window or what the camera shows him.</summary>
    private bool IsSeen => _canvases.FocusHolder is null && _control.IsFree(Controls.Camera);

    /// <summary>Whether the zone will serve somebody who stops there now. Otherwise he has to come again.</summary>
    internal bool CanActivate { get; private set; } = true;

    public void Construct(Clock clock, TweenSystem tweens, Control control, CanvasSystem canvases)
        => (_clock, _tweens, _control, _canvases, _startScale) = (clock, tweens, control, canvases, Transform.LocalScale);

    public void Show(bool value)
    {
        if (_isShow == value)
            return;
        _isShow = value;
        Object.IsActive = value;
        foreach (var child in Object.Children)
            child.IsActive = value;
        _scaleTween.Kill();
        Transform.LocalScale = _startScale;
        if (value)
        {
            Transform.LocalScale = Vector3.Zero;
            _scaleTween = _tweens.Scale(this, _startScale, ScaleTime).InRealTime().TiedTo(this);
        }
        _onShow.OnNext(value);
    }

    /// <summary>Shows the zone at certain levels of a building, now and after each change.</summary>
    public void ShowAt(BuildingView building, Func<int, bool> levels)
    {
        Show(levels(building.Level));
        building.OnLevelChange.Subscribe(level => Show(levels(level))).TiedTo(this);
    }

    /// <summary>Shows or hides the zone for the moment, which leaves <see cref="IsMeantToShow"/> as it is.</summary>
    public void ShowSimple(bool value) => Object.IsActive = value;

    /// <summary>Called before the zone appears where the hero may already stand. He has to come again.</summary>
    public void SetFirstActivate() => _shownAt = _clock.Step;

    /// <summary>Forgets who stands in the zone without reporting it. He has to come again.</summary>
    public void ResetState()
    {
        Forget();
        IsActive = false;
    }

    protected override void OnCreated()
    {
        _volume = Object.Require<TriggerVolume>();
        _volume.Entered.Subscribe(Enter).TiedTo(this);
        _volume.Left.Subscribe(Leave).TiedTo(this);
    }

    protected override void OnUpdate()
    {
        if (_lastCollider.Value is not { } body)
        {
            if (IsActive && NeedCheckTag)
                Deactivate(null);
        }
        else if (stopToActivate)
        {
            Serve(body);
        }
    }

    protected override void OnDisabled()
    {
        ResetState();
        _onSwitchOff.OnNext(Unit.Default);
    }

    private bool Accepts(Body body) => !NeedCheckTag || body.Tag == ActivateTag;

    private void Enter(Body body)
    {
        if (!Accepts(body))
            return;
        CanActivate = _clock.Step - _shownAt > FirstEntrySteps;
        (_lastCollider, _oldPosition) = (body, new Vector3(float.PositiveInfinity));
        if (!stopToActivate)
            Activate(body);
    }

    private void Leave(Body body)
    {
        CanActivate = true;
        if (IsActive && Accepts(body))
            Deactivate(body);
        if (_lastCollider.Target == body)
            Forget();
    }

    /// <summary>Activates the zone once the body has stood still for long enough. Nobody pays while the player doesn't see it.</summary>
    private void Serve(Body body)
    {
        float speed = Vector3.Distance(body.Transform.Position, _oldPosition) / Clock.StepLength;
        _oldPosition = body.Transform.Position;
        if (IsActive && Use == ZoneUse.Costs && !IsSeen)
            Deactivate(body);
        var hero = body.Object.Require<CharacterView>();
        if (!hero.HasActiveTriggerZone)
            hero.TriggerZone = this;
        if (IsActive)
            return;
        bool isWaiting = CanActivate && IsSeen && speed <= stopToActivateSpeedTolerance && hero.TriggerZone == this;
        _stopTime = isWaiting ? _stopTime + Clock.StepLength : 0;
        bool isReady = isWaiting && _stopTime >= Pause;
        CanvasTriggerZone?.ShowPause(isWaiting && !isReady ? _stopTime / Pause : 0);
        if (isReady)
            Activate(body);
    }

    private void Activate(Body body)
    {
        if (IsActive)
            return;
        IsActive = true;
        _onActivate.OnNext(body);
    }

    private void Deactivate(Body? body)
    {
        IsActive = false;
        CanActivate &= !requireExit;
        _onDeactivate.OnNext(body);
    }

    private void Forget()
    {
        if (_lastCollider.Target?.Object.Get<CharacterView>() is { } hero && hero.TriggerZone == this)
            hero.TriggerZone = null;
        _lastCollider = default;
        _stopTime = 0;
        CanvasTriggerZone?.ShowPause(0);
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
