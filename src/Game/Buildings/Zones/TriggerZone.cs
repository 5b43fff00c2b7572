using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Engine.Tweens;
using R3;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>
/// A place on the ground that answers to the hero: either as soon as he enters it, or when he stops on its mark, which <see cref="HeroStance"/>
/// decides. Its volume is as large as the mark that is painted there.
/// </summary>
public sealed class TriggerZone : Component
{
    private const float ScaleTime = .2f;

    private readonly Subject<Body> _onActivate = new();
    private readonly Subject<Body?> _onDeactivate = new();
    private readonly Subject<bool> _onShow = new();
    private readonly Subject<Unit> _onSwitchOff = new();
    private Clock? _clock;
    private TweenSystem _tweens = null!;
    private TriggerVolume _volume = null!;
    private Vector3 _startScale;
    private Link<Body> _lastCollider;
    private bool? _isShow;
    private Tween _scaleTween;

    public CanvasTriggerZone? CanvasTriggerZone { get; init; }

    /// <summary>What happens to the hero who stops here.</summary>
    public ZoneUse Use { get; set; }

    public bool stopToActivate { get; init; } = true;

    /// <summary>Metres a second up to which he counts as standing when he stops.</summary>
    public float stopToActivateSpeedTolerance { get; init; } = .1f;

    /// <summary>He has to stand still for a moment.</summary>
    public bool useStopToActivateTimer { get; init; }

    public float stopToActivateTime { get; init; } = .1f;

    /// <summary>After he has left he must enter anew.</summary>
    public bool requireExit { get; init; }

    public bool NeedCheckTag { get; init; } = true;

    public string ActivateTag { get; init; } = "PlayerLeader";

    /// <summary>It serves whoever is here.</summary>
    public bool IsActive { get; private set; }

    /// <summary>It was last told to show itself, though it may be held back at this moment.</summary>
    public bool IsMeantToShow => _isShow != false;

    public Observable<Body> OnActivate => _onActivate;

    /// <summary>With nobody when he vanished.</summary>
    public Observable<Body?> OnDeactivate => _onDeactivate;

    public Observable<bool> OnShow => _onShow;

    /// <summary>It is gone from the scene, whoever stands in it, and tells no other end.</summary>
    public Observable<Unit> OnSwitchOff => _onSwitchOff;

    /// <summary>The clock's step in which it appeared or was reset; 0 when it was there from the level's start.</summary>
    internal long ShownAt { get; private set; }

    internal bool CanActivate { get; private set; } = true;

    /// <summary>Seconds of standing before it serves him.</summary>
    internal float Pause => useStopToActivateTimer ? stopToActivateTime : 0;

    public void Construct(Clock clock, TweenSystem tweens) => (_clock, _tweens, _startScale) = (clock, tweens, Transform.LocalScale);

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

    /// <summary>Forgets who stands here and tells nobody. He has to come again.</summary>
    public void ResetState() => (_lastCollider, IsActive, ShownAt) = (default, false, _clock?.Step ?? 0);

    internal bool IsMeant(string tag) => !NeedCheckTag || tag == ActivateTag;

    /// <summary>Metres from a point to the edge of the mark; zero or less on it.</summary>
    internal float DistanceTo(Vector3 place) => _volume.Placed.IsEmpty ? float.PositiveInfinity : _volume.Placed.Distance(place);

    internal void Activate(Body body)
    {
        if (IsActive)
            return;
        IsActive = true;
        _onActivate.OnNext(body);
    }

    internal void Deactivate(Body? body)
    {
        IsActive = false;
        CanActivate = !requireExit;
        _onDeactivate.OnNext(body);
    }

    protected override void OnCreated()
    {
        _volume = Object.Require<TriggerVolume>();
        _volume.Entered.Subscribe(Enter).TiedTo(this);
        _volume.Left.Subscribe(Leave).TiedTo(this);
    }

    protected override void OnEnabled() => ShownAt = _clock?.Step ?? 0;

    protected override void OnUpdate()
    {
        if (!stopToActivate && IsActive && NeedCheckTag && _lastCollider.Value is null)
            Deactivate(null);
    }

    protected override void OnDisabled()
    {
        ResetState();
        _onSwitchOff.OnNext(Unit.Default);
    }

    private void Enter(Body body)
    {
        CanActivate = true;
        if (stopToActivate || !IsMeant(body.Tag))
            return;
        _lastCollider = body;
        Activate(body);
    }

    private void Leave(Body body)
    {
        if (!stopToActivate && IsActive && IsMeant(body.Tag))
            Deactivate(body);
        if (_lastCollider.Target == body)
            _lastCollider = default;
    }
}

/// <summary>What a mark does for the hero who stops on it.</summary>
public enum ZoneUse
{
    /// <summary>It gives him something. Under an open window it waits.</summary>
    Gives,

    /// <summary>It opens something, and goes on under the window that it has opened.</summary>
    Opens,

    /// <summary>It takes something from him, and nothing that he did not stop for.</summary>
    Takes,
}
