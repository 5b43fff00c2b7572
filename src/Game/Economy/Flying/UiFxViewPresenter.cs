using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Flights;
using Keepshore.Engine.Solids;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Economy.Flying;

/// <summary>Shows gains as icons that fly above all windows, and what was spent at once as amounts that fall out of the purse or into a building.</summary>
public sealed class UiFxViewPresenter(UiPlayerResourcesView pursePanel, LootShow loot, CameraSystem cameras, TweenSystem tweens) : UiPresenter<UiFxView>
{
    /// <summary>What was spent in this step, with one sum for each currency and place: several levels of an item are paid one by one.</summary>
    private readonly List<SignalSpent> _spent = [];

    public override void Initialize()
    {
        base.Initialize();
        SignalBus.GetStream<SignalSpent>().Subscribe(Collect).TiedTo(Disposables);
    }

    /// <inheritdoc cref="UiFxView.CollectAdvanceAnimation"/>
    public Flight ShowCollectAdvanceAnimation(long amount, Picture? icon, Rect source, Rect target, Action? complete = null, Action? flyComplete = null)
        => View.CollectAdvanceAnimation(amount, icon, source, target, complete, flyComplete);

    /// <summary>
    /// Sends icons to where the screen shows the currency, even if a window covers that place. The currency's sound is played for each icon that lands.
    /// </summary>
    public Flight ShowCollectAdvanceAnimation(long amount, CurrencyData currency, Rect source, Action? complete = null)
        => View.CollectAdvanceAnimation(amount, currency.icon, source, TargetOf(currency), complete,
            () => SignalBus.Fire(new SignalPlaySoundFx(currency.soundGetCurrency)));

    /// <summary>Sends one icon from a point in the world to where the screen shows the currency.</summary>
    public Flight ShowCollectSimpleAnimation(long amount, CurrencyData currency, Vector3 position)
        => View.CollectSimpleAnimation(amount, currency.icon, new Vector3(cameras.View.ToScreen(position).Place, 0), TargetOf(currency));

    private void Collect(SignalSpent spent)
    {
        if (spent.Amount is not { Amount: > 0, Currency: { } currency })
            return;
        if (_spent.Count == 0)
            tweens.RealDelay(0, ShowSpent).TiedTo(View);
        if (_spent.Find(other => other.Amount.Id == currency.Id && other.Place == spent.Place) is { Amount: { } sum })
            sum.AddAmount(spent.Amount.Amount);
        else
            _spent.Add(spent with { Amount = new CurrencyAmount(currency, spent.Amount.Amount) });
    }

    private void ShowSpent()
    {
        _spent.ForEach(ShowSpendingAnimation);
        _spent.Clear();
    }

    private void ShowSpendingAnimation(SignalSpent spent)
    {
        var currency = spent.Amount.Currency!;
        if (spent.Place is not { } place)
        {
            if (loot.FindTarget(currency) is { } counter)
                View.SpendingAnimation(spent.Amount.Amount, counter);
        }
        else if (cameras.View.ToScreen(place) is { Depth: > 0 } point)
        {
            View.SpendingAnimation(spent.Amount.Amount, currency.icon, point.Place);
        }
    }

    private Rect TargetOf(CurrencyData currency) => loot.FindTarget(currency) ?? pursePanel.CollectPoint;
}

/// <summary>Reports an amount that the player has spent at once, without pieces that fly to a mark.</summary>
/// <param name="Place">Where in the world it is shown; null for its counter.</param>
public readonly record struct SignalSpent(CurrencyAmount Amount, Vector3? Place);

/// <summary>Shows amounts that fly across the screen. It changes no amounts: the caller books them.</summary>
public sealed class UiFxView(Template<UiFxItemView> fxItemView) : UiView
{
    private const int PoolCount = 10, MaxIcons = 10;

    /// <summary>Maximum radius of a burst of icons, in canvas units.</summary>
    private const float Spread = 90;

    /// <summary>Time for which a spent amount is visible, and the time between two of them, in seconds.</summary>
    private const float SpendTime = 1, SpendGap = .15f;

    private static readonly Colour SpentTint = 0xFF7A6B;

    private TemplatePool<UiFxItemView> _poolFxItem = null!;
    private FlightSystem _flights = null!;
    private TweenSystem _tweens = null!;
    private int _spentCount;

    /// <summary>Number of spent amounts that wait for their turn.</summary>
    private int _waitingCount;

    public void Construct(FlightSystem flights, TweenSystem tweens) => (_flights, _tweens) = (flights, tweens);

    /// <summary>Shows one icon with its number, starting at a point on the screen.</summary>
    public Flight CollectSimpleAnimation(long amount, Picture? icon, Vector3 from, Rect target)
        => Launch(1, 2.25f, target, null, null,
            _ => new FlyingIcon(Take(icon, $"+{amount}"), from, target, _poolFxItem.Release) { PopUpShare = .11f });

    /// <summary>Shows up to ten icons that burst out of the source and fly one by one to the target.</summary>
    /// <param name="complete">Called when all icons have landed, or when the target has disappeared.</param>
    /// <param name="flyComplete">Called for each icon that lands.</param>
    public Flight CollectAdvanceAnimation(long rewardCount, Picture? icon, Rect source, Rect target, Action? complete = null, Action? flyComplete = null)
    {
        var middle = source.Centre;
        return Launch(Math.Min(rewardCount, MaxIcons), .7f, target, complete, flyComplete,
            piece => new FlyingIcon(Take(icon, ""), middle + OffsetOf(piece.Index, Spread * MathF.Sqrt((piece.Index + .5f) / MaxIcons)), target,
                _poolFxItem.Release));
    }

    /// <summary>Shows a red amount that falls from a point on the screen. Several at once follow one after another.</summary>
    public void SpendingAnimation(long amount, Picture? icon, Vector2 from) => ShowInTurn(amount, icon, new Vector3(from, 0), Spread);

    /// <summary>Shows a red number that leaves the one beside an icon.</summary>
    public void SpendingAnimation(long amount, Rect icon)
        => ShowInTurn(amount, null, icon.Centre + new Vector3(Spread * Transform.Scale.X, 0, 0), Spread / 2);

    protected override void OnCreated() => _poolFxItem = new TemplatePool<UiFxItemView>(fxItemView, Object, PoolCount);

    private void ShowInTurn(long amount, Picture? icon, Vector3 from, float way)
        => _tweens.RealDelay(SpendGap * _waitingCount++, () =>
        {
            _waitingCount--;
            ShowSpent($"-{amount.ToFormatNumber()}", icon, from, -way * Transform.Scale.Y * Vector3.UnitY);
        }).TiedTo(this);

    private void ShowSpent(string text, Picture? icon, Vector3 from, Vector3 way)
    {
        var item = Take(icon, text);
        (item.TextAmount.Tint, item.Transform.LocalScale) = (SpentTint, Vector3.One);
        // Neighbours fall side by side.
        if (icon is not null)
            from += OffsetOf(_spentCount++, Spread) with { Y = 0 };
        else
            from += item.Transform.Position - item.TextAmount.Rect.Centre;
        _tweens.Value(0, 1, SpendTime, Move).Ease(Eases.Linear).InRealTime().Then(() => _poolFxItem.Release(item)).TiedTo(item);

        void Move(float share)
        {
            item.Transform.Position = from + way * Eases.OutCubic(share);
            item.Transform.LocalScale = new Vector3(Eases.OutBack(Math.Min(1, share * 5)));
            item.Body.Alpha = Math.Min(1, (1 - share) * 3);
        }
    }

    private Flight Launch(long count, float seconds, Rect target, Action? complete, Action? flyComplete, Func<FlightPiece, IFlyingPiece> show)
        => _flights.Launch(new FlightPlan
    {
        Amount = count,
        UnitsPerPiece = 1,
        Gap = .04f,
        AirSeconds = seconds,
        // Each icon reports its landing, even if the target disappears.
        IsOwed = true,
        Target = target,
        Owner = Object.Lifetime,
        Landed = _ => Call(flyComplete),
        Ended = _ => Call(complete),
        Show = show,
    });

    /// <summary>Calls back unless this view is gone, since the callers' windows are gone with it.</summary>
    private void Call(Action? callback)
    {
        if (!IsGone)
            callback?.Invoke();
    }

    private UiFxItemView Take(Picture? icon, string text)
    {
        var item = _poolFxItem.GetFirstAvailable();
        item.ImageIcon.Picture = icon;
        item.ImageIcon.IsEnabled = icon is not null;
        item.TextAmount.Text = text;
        (item.TextAmount.Tint, item.Body.Alpha) = (Colour.White, 1);
        return item;
    }

    /// <summary>Returns an offset in a direction that differs for neighbouring indices, by the golden angle.</summary>
    private Vector3 OffsetOf(int index, float distance)
    {
        var (sin, cos) = MathF.SinCos(index * 2.4f);
        return new Vector3(cos, sin, 0) * (distance * Transform.Scale.X);
    }
}

/// <summary>An icon and a text that move together across the screen. Either can be missing.</summary>
public sealed class UiFxItemView : UiView
{
    public required Group Body { get; init; }
    public required Image ImageIcon { get; init; }
    public required Label TextAmount { get; init; }

    /// <summary>The part of the screen that it has covered so far, if it rises.</summary>
    public Area Way { get; set; }
}

/// <summary>Pops up, then flies to the current position of its target. All positions are in pixels.</summary>
internal sealed class FlyingIcon(UiFxItemView item, Vector3 from, Rect goal, Action<UiFxItemView> release) : IFlyingPiece
{
    private const float EndScale = .75f;

    /// <summary>Share of the time that the icon needs to pop up.</summary>
    public float PopUpShare { get; init; } = .35f;

    public void Fly(float share)
    {
        float flown = Eases.InOutSine(Math.Max(0, (share - PopUpShare) / (1 - PopUpShare)));
        item.Transform.Position = Vector3.Lerp(from, goal.Centre, flown);
        item.Transform.LocalScale = new Vector3(Eases.OutBack(Math.Min(1, share / PopUpShare)) * float.Lerp(1, EndScale, flown));
    }

    public void Land() => release(item);

    public void Vanish() => release(item);
}
