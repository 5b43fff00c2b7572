using Keepshore.Engine.Flights;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;

namespace Keepshore.Game.Services.Pools;

/// <summary>
/// A piece of a currency in the world. Its flight begins with an arc and then heads for the target, which may move. On the ground
/// and on a character's back it holds an amount; otherwise it is only an effect.
/// </summary>
public sealed class LootAnimation : Component, IFlyingPiece
{
    private Func<Vector3>? _goal;
    private Func<Vector3>? _home;
    private Action<LootAnimation>? _release;
    private Vector3 _start;
    private Vector3 _offset;
    private Vector3 _arcEnd;
    private Vector3 _aside;
    private Vector3 _tumble;
    private float _height;
    private float _arcShare;
    private LootDropData? _arc;
    private LootFlyToResourceData? _flight;

    /// <summary>Amount that the piece holds on the ground or on a character's back.</summary>
    public CurrencyAmount? currencyAmount;

    /// <summary>Currency whose pool the piece returns to; empty when it has none.</summary>
    public string PoolCurrencyDataId = "";

    /// <summary>The only character who may carry it away; if unset, the hero may.</summary>
    public Link<CharacterView> ownerCharacterView;

    /// <summary>Whether the character who picks it up carries it, instead of adding it to the purse.</summary>
    public bool ShouldStack { get; set; }

    /// <summary>Whether the hero has put it down. He picks it up again only after he has entered a drop zone.</summary>
    public bool IsHeldForDropZone { get; set; }

    /// <summary>Whether it was paid for, so that the save owes it to the player while it lies on the ground.</summary>
    public bool IsOwed { get; set; }

    /// <summary>Sets the path: an arc that ends at this offset and height from the current position, then a straight line to the target.</summary>
    /// <param name="arcShare">Part of the flight time that the arc takes.</param>
    /// <param name="release">Takes the piece back at the end.</param>
    public void SetPath(Vector3 offset, float height, float arcShare, Func<Vector3>? goal, Vector3 tumble, Action<LootAnimation>? release)
    {
        _start = Transform.Position;
        _arcEnd = Transform.Position + offset + new Vector3(0, height, 0);
        _offset = offset;
        _height = height;
        _arcShare = arcShare;
        _goal = goal;
        _tumble = tumble;
        _release = release;
        _aside = Vector3.Zero;
        (_home, _arc, _flight) = (null, null, null);
    }

    /// <summary>Sets where the piece returns if it is recalled. By default, that is where its flight began.</summary>
    public void SetHome(Func<Vector3> home) => _home = home;

    /// <summary>Lets the piece land upright, after one somersault.</summary>
    public void SetUpright() => _tumble = new Vector3(360, _tumble.Y, 360);

    /// <summary>Sets the pace and the size of the piece on its arc.</summary>
    public void SetArc(LootDropData arc) => _arc = arc;

    /// <summary>Adapts the path to a target on the screen: after the arc, the piece flies in a curve and is drawn over all windows.</summary>
    /// <param name="aside">Distance of the curve from the straight line, at its middle.</param>
    public void SetOverScreen(LootFlyToResourceData flight, Vector3 aside) => (_flight, _aside) = (flight, aside);

    public void Fly(float share)
    {
        if (IsGone)
            return;
        if (share < _arcShare)
        {
            float flown = share / _arcShare, risen = _arc?.dropCurveEase(flown) ?? flown;
            SetSize(_arc?.scaleCurve(flown) ?? 1);
            Transform.Position = _start + _offset * risen + new Vector3(0, _height * 4 * risen * (1 - risen * .75f), 0);
        }
        else if (_goal is { } goal)
        {
            if (_flight is not null)
                Object.SetTreeLayer(Layers.Overlay);
            float flown = _arcShare < 1 ? (share - _arcShare) / (1 - _arcShare) : 1;
            float eased = _flight?.dropCurveEase(flown) ?? flown;
            SetSize(_flight?.scaleCurve(flown) ?? _arc?.scaleCurve(1) ?? 1);
            Transform.Position = Vector3.Lerp(_arcEnd, goal(), eased) + _aside * (4 * eased * (1 - eased));
        }
        Transform.LocalRotation = Transform.RotationOf(_tumble * share);
    }

    public void TurnBack()
    {
        if (IsGone)
            return;
        var start = _start;
        _goal = _home ?? (() => start);
        (_arcEnd, _arcShare) = (Transform.Position, 0);
    }

    /// <summary>Turns the piece and lets it hop where it has landed, so that it isn't overlooked.</summary>
    /// <param name="seconds">Time since the landing, in seconds.</param>
    public void Hop(float seconds)
    {
        const float Height = .3f, Pace = .25f;
        // Each piece has its own pace, so that they don't hop in unison.
        float turned = _tumble.Y * Pace * seconds;
        Transform.Position = _goal!() + new Vector3(0, Height * MathF.Abs(MathF.Sin(float.DegreesToRadians(turned))), 0);
        Transform.LocalRotation = Transform.RotationOf(new Vector3(0, _tumble.Y + turned, 0));
    }

    public void Land() => Vanish();

    public void Vanish()
    {
        if (!IsGone)
            _release?.Invoke(this);
    }

    public void ResetState()
    {
        currencyAmount = null;
        ownerCharacterView = default;
        ShouldStack = false;
        IsHeldForDropZone = IsOwed = false;
        _goal = _home = null;
        _release = null;
        SetSize(1);
        Object.SetTreeLayer(Layers.Default);
    }

    private void SetSize(float size) => Transform.LocalScale = new Vector3(size);
}

/// <summary>Creates the pieces that show currencies in the world.</summary>
public sealed class LootAnimationFactory(Scene scene)
{
    public LootAnimation Create(CurrencyData currency)
    {
        var piece = new SceneObject(currency.Id).Add(new LootAnimation());
        if (currency.model3d is { } model)
            piece.Object.Add(model.Make());
        scene.Add(piece.Object);
        return piece;
    }
}
