using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>
/// A place on the ground that reacts to the hero: either as soon as he enters it, or when he stops on its mark, which <see cref="HeroStance"/>
/// decides. A zone with a mark is as large as the mark. Some zones react to other people, by their tag.
/// </summary>
public sealed class TriggerZone : Component
{
    /// <summary>Radius of the goods that belong to a mark, in metres.</summary>
    public const float GoodsRadius = .7f;

    private const float ScaleTime = .2f;

    private readonly Subject<Body> _onActivate = new();
    private readonly Subject<Body?> _onDeactivate = new();
    private readonly Subject<bool> _onShow = new();
    private readonly Subject<Unit> _onSwitchOff = new();
    private Clock? _clock;
    private TweenSystem _tweens = null!;
    private TriggerVolume _volume = null!;
    private Vector3 _startScale;
    private bool? _isShow;
    private Tween _scaleTween;

    /// <summary>The last body that entered, until it leaves. Marks where the hero has to stop don't use it.</summary>
    private Link<Body> _lastCollider;

    public CanvasTriggerZone? CanvasTriggerZone { get; init; }

    /// <summary>What the mark does for a hero who stops there.</summary>
    public ZoneUse Use { get; set; }

    /// <summary>Whether the mark would do anything for the hero now. A price may be out of reach, and a stall may have no customers.</summary>
    public Func<bool> CanServe { get; set; } = static () => true;

    /// <summary>
    /// Whether a player who has stopped a few steps away surely came for the mark, so that the hero takes the last steps by
    /// himself (<see cref="Characters.Tasks.LastSteps"/>).
    /// </summary>
    public Func<bool> CallsHero { get; set; } = static () => false;

    /// <summary>Whether the mark only offers something for a ticket. The hero never goes there by himself.</summary>
    public bool IsOffer { get; set; }

    /// <summary>Whether what an active mark has opened is still open. Only panels that leave the keys to the hero have to tell.</summary>
    public Func<bool> IsOpen { get; set; } = static () => true;

    /// <summary>Whether an active mark has done what it could for the hero, and only waits for more.</summary>
    public Func<bool> IsWaiting { get; set; } = static () => false;

    /// <summary>Whether the mark takes goods or a price from him, or does something that he can't take back.</summary>
    public bool IsTaking => Use is ZoneUse.Takes or ZoneUse.Costs or ZoneUse.Decides;

    /// <summary>
    /// Middle of the goods that the mark gives, relative to the mark. A hero who stops beside them counts as standing at the mark.
    /// </summary>
    public Vector2? Goods { get; set; }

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

    /// <summary>Step in which the zone last appeared, disappeared or was reset; 0 if it has been visible since the start of the level.</summary>
    internal long ChangedAt { get; private set; }

    internal bool CanActivate { get; private set; } = true;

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

    /// <summary>Shows the zone at certain levels of a building, now and after each change.</summary>
    public void ShowAt(BuildingView building, Func<int, bool> levels)
    {
        Show(levels(building.Level));
        building.OnLevelChange.Subscribe(level => Show(levels(level))).TiedTo(this);
    }

    /// <summary>Shows or hides the zone for the moment, which leaves <see cref="IsMeantToShow"/> as it is.</summary>
    public void ShowSimple(bool value) => Object.IsActive = value;

    /// <summary>Forgets who stands in the zone without reporting it. He has to come again.</summary>
    public void ResetState()
    {
        _lastCollider = default;
        IsActive = false;
        ChangedAt = _clock?.Step ?? 0;
    }

    internal bool Accepts(string tag) => !NeedCheckTag || tag == ActivateTag;

    /// <summary>Returns the distance from a point to the mark or its goods, in metres; zero or less only on the mark.</summary>
    internal float DistanceTo(Vector3 place)
    {
        if (_volume.Placed.IsEmpty)
            return float.PositiveInfinity;
        float distance = _volume.Placed.Distance(place);
        if (distance <= 0 || Goods is not { } goods)
            return distance;
        float toGoods = CharactersHelper.FlatDistance(place, PlaceOf(goods)) - GoodsRadius;
        return Math.Min(distance, Math.Max(toGoods, float.Epsilon));
    }

    /// <summary>Returns the distance from a point on the mark to its edge, in metres; negative beside the mark.</summary>
    internal float DepthAt(Vector3 place)
    {
        var (min, max) = _volume.Placed.Bounds;
        return MathF.Min(MathF.Min(place.X - min.X, max.X - place.X), MathF.Min(place.Z - min.Z, max.Z - place.Z));
    }

    /// <summary>
    /// Returns the distance from the ground that a body covers on the screen to the mark or its goods, in metres; zero or less only on the mark.
    /// </summary>
    /// <param name="feet">Where the body stands.</param>
    /// <param name="reach">Distance from there to the farthest ground that it covers, in metres.</param>
    internal float DistanceToBody(Vector3 feet, float reach)
    {
        float distance = DistanceTo(MarkReach.CoveredNear(Transform.Position, feet, reach));
        return Goods is { } goods ? Math.Min(distance, DistanceTo(MarkReach.CoveredNear(PlaceOf(goods), feet, reach))) : distance;
    }

    /// <summary>Returns the place on the mark that is nearest to another one.</summary>
    internal Vector3 NearestTo(Vector3 place)
        => Vector3.Clamp(place, _volume.Placed.Bounds.Min, _volume.Placed.Bounds.Max) with { Y = place.Y };

    /// <summary>Returns the place itself, or the nearest one beside the mark if somebody there would hide a part of it.</summary>
    internal Vector3 LeaveFree(Vector3 place)
    {
        // Distances from the edges to somebody's feet, in metres. The screen shows the ground from the south, so he hides more of it there.
        const float Aside = .5f, South = 1.4f;
        if (CanvasTriggerZone is null || _volume.Placed.IsEmpty)
            return place;
        var (min, max) = (_volume.Placed.Bounds.Min - new Vector3(Aside, 0, South), _volume.Placed.Bounds.Max + new Vector3(Aside, 0, Aside));
        float west = place.X - min.X, east = max.X - place.X, south = place.Z - min.Z, north = max.Z - place.Z;
        float sideways = MathF.Min(west, east), along = MathF.Min(south, north);
        if (MathF.Min(sideways, along) <= 0)
            return place;
        return sideways <= along ? place with { X = west <= east ? min.X : max.X } : place with { Z = south <= north ? min.Z : max.Z };
    }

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

    protected override void OnEnabled() => ChangedAt = _clock?.Step ?? 0;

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

    private Vector3 PlaceOf(Vector2 goods) => Transform.ToWorld(new Vector3(goods.X, 0, goods.Y));

    private void Enter(Body body)
    {
        CanActivate = true;
        if (stopToActivate || !Accepts(body.Tag))
            return;
        _lastCollider = body;
        Activate(body);
    }

    private void Leave(Body body)
    {
        if (!stopToActivate && IsActive && Accepts(body.Tag))
            Deactivate(body);
        if (_lastCollider.Target == body)
            _lastCollider = default;
    }
}

/// <summary>What a mark does for a hero who stops there. The less it may do unasked, the nearer he has to stand.</summary>
public enum ZoneUse
{
    /// <summary>The mark gives him something.</summary>
    Gives,

    /// <summary>The mark opens something. Unlike the others, it stays active while a window is open.</summary>
    Opens,

    /// <summary>The mark takes goods from him, for a stall or a machine.</summary>
    Takes,

    /// <summary>The mark has a price.</summary>
    Costs,

    /// <summary>The mark does something at once that can't be taken back. Only a hero who stands on it wants that.</summary>
    Decides,
}
