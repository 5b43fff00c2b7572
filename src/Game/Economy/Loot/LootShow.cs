using Keepshore.Engine.Cameras;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Economy.Loot;

/// <summary>Creates the pieces that are shown when currencies change hands, and sets their paths.</summary>
public sealed class LootShow(PoolController pools, CameraSystem cameras, Scene scene, Random random)
{
    /// <summary>Distance from the camera at which pieces meet the icons on the screen, in metres. There they look as large as those.</summary>
    private const float ScreenDepth = 13;

    private readonly LiveSet<UiPlayerResourcesView> _pursePanels = scene.Live<UiPlayerResourcesView>();
    private readonly LiveSet<UiCastleProgressView> _levelPanels = scene.Live<UiCastleProgressView>();
    private readonly LiveSet<UiSettingsOpenView> _buttonPanels = scene.Live<UiSettingsOpenView>();

    /// <summary>Sends a piece from a payer into the ground near a place, but not exactly there, since the payer usually stands on it.</summary>
    public LootAnimation Pay(CurrencyData currency, ISceneItem payer, Vector3 to)
    {
        var from = payer.Object.Transform.Position + Vector3.UnitY;
        var drop = currency.lootData.lootDropOnSpendData;
        var goal = to + new Vector3(Spread(), 0, Spread()) * drop.randomWidthMultiplier;
        var piece = Send(currency, from, drop, new Vector3(goal.X - from.X, 0, goal.Z - from.Z) * .85f, () => goal);
        piece.SetHome(() => payer.Object.Transform.Position + Vector3.UnitY);
        return piece;
    }

    /// <summary>Sends a piece in an arc to a character or an object, which may move.</summary>
    /// <param name="height">Height of the point of arrival above the target, in metres.</param>
    public LootAnimation Carry(CurrencyData currency, Vector3 from, ISceneItem to, float height)
    {
        var offset = (to.Object.Transform.Position - from) with { Y = 0 };
        return Send(currency, from, currency.lootData.lootDropOnSpendData, offset * .7f, () => to.Object.Transform.Position + new Vector3(0, height, 0));
    }

    /// <summary>Lets a piece burst out of its place and fly to its target on the screen, or to the hero if there is none.</summary>
    public LootAnimation Collect(CurrencyData currency, Vector3 from, ISceneItem? hero)
    {
        var (drop, flight) = (currency.lootData.lootDropData, currency.lootData.lootFlyToResourceData);
        var offset = RandomOffset(drop);
        pools.ShowEffect(currency.lootData.vfxDestroyFromStack, from);
        if (FindTarget(currency) is not { } target)
            return Send(currency, from, drop, offset, () => hero is { Object.IsGone: false } ? hero.Object.Transform.Position + Vector3.UnitY : from);
        var piece = Send(currency, from, drop, offset, () => ToWorld(target), flight.durationDrop);
        piece.SetOverScreen(flight, Vector3.Transform(Vector3.UnitX, cameras.View.Rotation) * (Spread() * flight.randomCurveModificator));
        return piece;
    }

    /// <summary>Lets a piece tumble onto the ground, at a random place round its start or round the goal.</summary>
    /// <param name="ground">Returns the nearest place where a piece can lie.</param>
    public LootAnimation Fall(CurrencyAmount amount, Vector3 from, Vector3? goal, float distanceFactor, Func<Vector3, Vector3> ground)
    {
        var drop = amount.Currency!.lootData.lootDropOnGroundData.lootDropData;
        var offset = RandomOffset(drop) * distanceFactor + (goal is { } place ? (place - from) with { Y = 0 } : default);
        var rest = ground(from + offset);
        var piece = Send(amount.Currency, from, drop, offset, () => rest);
        piece.currencyAmount = amount;
        piece.SetUpright();
        return piece;
    }

    public void Release(LootAnimation piece) => pools.ReleaseLootAnimation(piece);

    /// <summary>Returns the point in the world where a piece meets an icon on the screen, or comes out of it.</summary>
    public Vector3 ToWorld(Rect icon) => cameras.View.ToWorld(new Vector2(icon.Centre.X, icon.Centre.Y), ScreenDepth);

    /// <summary>Returns where pieces of a currency land on the screen, or null if no panel can receive them. A hidden counter is shown again.</summary>
    public Rect? FindTarget(CurrencyData currency)
    {
        if (currency.HasXp && _levelPanels.FirstOrDefault() is { } level)
            return level.CollectPoint;
        // Keys open chests in the shop.
        if (currency.isKey && _buttonPanels.FirstOrDefault()?.buttonShop is { Object.IsActive: true } shop)
            return shop.Rect;
        return _pursePanels.FirstOrDefault()?.ReceiveAt(currency.Id);
    }

    private LootAnimation Send(CurrencyData currency, Vector3 from, LootDropData drop, Vector3 offset, Func<Vector3> goal, float? flySeconds = null)
    {
        var piece = pools.SpawnLootAnimation(currency);
        piece.Transform.Position = from;
        float arcShare = drop.durationDrop / (drop.durationDrop + (flySeconds ?? drop.durationFlyToTarget));
        piece.SetPath(offset, drop.curveUpMult, arcShare, goal, new Vector3(Turn(), Turn(), Turn()), Release);
        piece.SetArc(drop);
        return piece;

        float Turn() => float.Lerp(drop.rotationRandom.X, drop.rotationRandom.Y, random.NextSingle());
    }

    private Vector3 RandomOffset(LootDropData drop)
    {
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector3(sin, 0, cos) * (drop.curveForwardMult + drop.randomWidthMultiplier * Spread());
    }

    private float Spread() => random.NextSingle() * 2 - 1;
}
