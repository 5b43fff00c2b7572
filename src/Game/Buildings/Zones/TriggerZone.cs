using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Engine.Tweens;
using R3;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>A place on the ground that answers to the hero who stops in it.</summary>
public sealed class TriggerZone : Component
{
    /// <summary>Whom a zone finds so soon after it was shown did not come to it.</summary>
    private const int DELTA_LIMIT_ACTIVATE_FRAME_COUNT = 10;

    /// <summary>Seconds that he then has to walk of his own will before he is served. Who still looks at what he has built buys nothing else.</summary>
    private const float WalkTime = .05f;

    private const float ScaleTime = .2f;

    private readonly Subject<Body> _onActivate = new();
    private readonly Subject<Body?> _onDeactivate = new();
    private readonly Subject<bool> _onShow = new();
    private readonly Subject<Unit> _onSwitchOff = new();
    private Clock _clock = null!;
    private Control _control = null!;
    private TweenSystem _tweens = null!;
    private Vector3 _startScale;

    /// <summary>Of who is in it, one step ago; none when he has just come.</summary>
    private Vector3? _oldPosition;
    private Link<Body> _lastCollider;
    private bool _canActivate = true;
    private float _toWalk;
    private int _shownFrame = -DELTA_LIMIT_ACTIVATE_FRAME_COUNT - 1;
    private bool? _isShow;
    private Tween _stopToActivateTimeTween;
    private Tween _scaleTween;

    public CanvasTriggerZone? CanvasTriggerZone { get; init; }

    public bool stopToActivate { get; init; } = true;

    /// <summary>Units a second at which he counts as standing.</summary>
    public float stopToActivateSpeedTolerance { get; init; } = .1f;

    /// <summary>He has to stand still for a moment.</summary>
    public bool useStopToActivateTimer { get; init; }

    public float stopToActivateTime { get; init; } = .1f;

    /// <summary>After he has left he must enter anew.</summary>
    public bool requireExit { get; init; }

    public bool NeedCheckTag { get; init; } = true;

    public string ActivateTag { get; init; } = "PlayerLeader";

    /// <summary>He has stopped here and not left yet.</summary>
    public bool IsActive { get; private set; }

    /// <summary>It was last told to show itself, though it may be held back at this moment.</summary>
    public bool IsMeantToShow => _isShow != false;

    public Observable<Body> OnActivate => _onActivate;

    /// <summary>With nobody when he vanished.</summary>
    public Observable<Body?> OnDeactivate => _onDeactivate;

    public Observable<bool> OnShow => _onShow;

    /// <summary>It is gone from the scene, whoever stands in it, and tells no other end.</summary>
    public Observable<Unit> OnSwitchOff => _onSwitchOff;

    public void Construct(Clock clock, Control control, TweenSystem tweens) => (_clock, _control, _tweens, _startScale) = (clock, control, tweens, Transform.LocalScale);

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

    /// <summary>Shows itself at some levels of a building, now and whenever that changes.</summary>
    public void ShowAt(BuildingView building, Func<int, bool> levels)
    {
        Show(levels(building.Level));
        building.OnLevelChange.Subscribe(level => Show(levels(level))).TiedTo(this);
    }

    public void ShowSimple(bool value) => Object.IsActive = value;

    /// <summary>Forgets who stands here and tells nobody.</summary>
    public void ResetState() => (_lastCollider, IsActive) = (default, false);

    protected override void OnCreated()
    {
        var volume = Object.Require<TriggerVolume>();
        volume.Entered.Subscribe(Enter).TiedTo(this);
        volume.Left.Subscribe(Leave).TiedTo(this);
    }

    /// <summary>Whoever stands where it appears in play has to take a step before he is served.</summary>
    protected override void OnEnabled()
    {
        if (stopToActivate && _clock is not null)
            _shownFrame = _clock.Frame;
    }

    protected override void OnUpdate()
    {
        if (_lastCollider.Value is { } body)
            CheckSpeed(body);
        else if (IsActive && NeedCheckTag)
            Deactivate(null);
    }

    protected override void OnDisabled()
    {
        _stopToActivateTimeTween.Kill();
        ResetState();
        _onSwitchOff.OnNext(Unit.Default);
    }

    private bool IsMeant(Body body) => !NeedCheckTag || body.Tag == ActivateTag;

    private void Enter(Body body)
    {
        bool isChecked = NeedCheckTag && body.Tag == ActivateTag;
        bool hasCome = _clock.Frame - _shownFrame > DELTA_LIMIT_ACTIVATE_FRAME_COUNT;
        (_canActivate, _oldPosition) = (true, null);
        if (isChecked)
            (_lastCollider, _toWalk) = (body, hasCome ? 0 : WalkTime);
        if (!stopToActivate)
            CheckActivate(body);
    }

    private void CheckSpeed(Body body)
    {
        if (!_canActivate || IsActive || !stopToActivate || _clock.Delta <= 0)
            return;
        var position = body.Transform.Position;
        float speed = _oldPosition is { } before ? Vector3.Distance(position, before) / _clock.Delta : float.MaxValue;
        _oldPosition = position;
        if (_toWalk > 0)
        {
            // A house that rises may push him aside at once; that is no step.
            if (speed > stopToActivateSpeedTolerance && _control.IsFree(Controls.Movement))
                _toWalk -= _clock.Delta;
            return;
        }
        if (speed > stopToActivateSpeedTolerance)
            _stopToActivateTimeTween.Kill();
        else if (!useStopToActivateTimer)
            CheckActivate(body);
        else if (!_stopToActivateTimeTween.IsRunning)
            _stopToActivateTimeTween = _tweens.RealDelay(stopToActivateTime, () => CheckActivate(_lastCollider.Value)).TiedTo(this);
    }

    private void CheckActivate(Body? body)
    {
        if (body is null || IsActive || !IsMeant(body))
            return;
        IsActive = true;
        _onActivate.OnNext(body);
    }

    private void Leave(Body body)
    {
        _canActivate = true;
        if (IsActive && IsMeant(body))
            Deactivate(body);
        if (_lastCollider.Target == body)
            _lastCollider = default;
    }

    private void Deactivate(Body? body)
    {
        _stopToActivateTimeTween.Kill();
        IsActive = false;
        _onDeactivate.OnNext(body);
        if (requireExit)
            _canActivate = false;
    }
}
