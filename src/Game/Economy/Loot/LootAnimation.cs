using System.Numerics;
using Keepshore.Engine.Flights;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Economy.Loot;

/// <summary>
/// A piece of a currency that flies or lies in the world. On its way it first follows an arc out of its place, then heads for its
/// goal, which may move. It only shows what others book.
/// </summary>
public sealed class LootAnimation : Component, IFlyingPiece
{
    private Func<Vector3>? _goal;
    private Action<LootAnimation>? _release;
    private Vector3 _start;
    private Vector3 _way;
    private Vector3 _turn;
    private Vector3 _aside;
    private Vector3 _tumble;
    private float _height;
    private float _arcShare;
    private bool _isOverScreen;

    /// <summary>What it is worth while it lies somewhere.</summary>
    public CurrencyAmount? currencyAmount;

    /// <summary>The currency whose pool it goes back to; empty when it is of none.</summary>
    public string PoolCurrencyDataId = "";

    /// <summary>Who alone may collect it; anybody when there is none.</summary>
    public Link<CharacterView> ownerCharacterView;

    /// <summary>It is carried on a back instead of going into the purse.</summary>
    public bool ShouldStack { get; set; }

    /// <summary>The hero threw it down here, so he takes it up again only while he stands in a drop zone.</summary>
    public bool IsHeldForDropZone { get; set; }

    /// <summary>Sets the way from where it is: an arc that ends <paramref name="way"/> further, and from there to the goal.</summary>
    /// <param name="arcShare">The part of its time that the arc takes.</param>
    /// <param name="release">Takes it back at the end.</param>
    public void SetWay(Vector3 way, float height, float arcShare, Func<Vector3>? goal, Vector3 tumble, Action<LootAnimation>? release)
    {
        (_start, _turn, _way, _height, _arcShare) = (Transform.Position, Transform.Position + way, way, height, arcShare);
        (_goal, _tumble, _release) = (goal, tumble, release);
        (_aside, _isOverScreen) = (Vector3.Zero, false);
    }

    /// <summary>It comes down on its feet, after one somersault.</summary>
    public void SetUpright() => _tumble = new Vector3(360, _tumble.Y, 360);

    /// <summary>The goal lies on the screen: the second part of the way bends, and leads over all windows.</summary>
    public void SetOverScreen(Vector3 aside) => (_aside, _isOverScreen) = (aside, true);

    public void Fly(float share)
    {
        if (IsGone)
            return;
        if (share < _arcShare)
        {
            float risen = share / _arcShare;
            Transform.Position = _start + _way * risen + new Vector3(0, _height * 4 * risen * (1 - risen * .75f), 0);
        }
        else if (_goal is { } goal)
        {
            if (_isOverScreen)
                Object.SetLayerBelow(Layers.Overlay);
            float flown = _arcShare < 1 ? (share - _arcShare) / (1 - _arcShare) : 1;
            var top = _turn + new Vector3(0, _height, 0);
            float eased = _isOverScreen ? Eases.InQuad(flown) : flown;
            Transform.Position = Vector3.Lerp(top, goal(), eased) + _aside * (4 * eased * (1 - eased));
        }
        Transform.LocalRotation = Transform.Turn(_tumble * share);
    }

    /// <summary>Turns and hops where it has come down, so that nobody overlooks it.</summary>
    /// <param name="seconds">Since then.</param>
    public void Beckon(float seconds)
    {
        const float Height = .3f, Pace = .25f;
        // Each goes on at its own pace, so that they don't hop as one.
        float turned = _tumble.Y * Pace * seconds;
        Transform.Position = _goal!() + new Vector3(0, Height * MathF.Abs(MathF.Sin(float.DegreesToRadians(turned))), 0);
        Transform.LocalRotation = Transform.Turn(new Vector3(0, _tumble.Y + turned, 0));
    }

    public void Land() => Vanish();

    public void Vanish()
    {
        if (!IsGone)
            _release?.Invoke(this);
    }

    /// <summary>Forgets whose it was and where it flew, before it goes back to its pool.</summary>
    public void ResetState()
    {
        (currencyAmount, ownerCharacterView, ShouldStack, IsHeldForDropZone, _goal, _release) = (null, default, false, false, null, null);
        Object.SetLayerBelow(Layers.Default);
    }
}

/// <summary>Makes the pieces in which currencies fly and fall.</summary>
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
