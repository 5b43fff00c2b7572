/*
 * Queues gained amounts and hands them to the view one at a time. A signal is merged into an equal
 * waiting one or enqueued, and then ShowNextIndicator takes the first in line unless a pause is
 * running. Each pause ends by calling ShowNextIndicator again, so the queue drains without further
 * signals, and the chain stops once it is empty. The signal's own equality decides which gains are
 * merged.
 */
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters.Indicators;

/// <summary>
/// Shows gained amounts as rising numbers with icons, one after another. Gains of the same kind are added up while they wait.
/// </summary>
public sealed class ItemIndicatorViewHandler(
    CameraSystem cameras, ICurrencyController currencies, ICharactersController characters, IInventoryItemsProvider items, ISkinsController skins,
    GameConfig config, TweenSystem tweens, Log log)
    : UiPresenter<ItemIndicatorsView>
{
    private const float RiseTime = 1.1f;

    /// <summary>
    /// Holds only gains that are not shown yet, so an amount that already rises can no longer grow.
    /// </summary>
    private readonly Queue<SignalShowItemIndicator> _itemsToShow = new(16);
    private Tween _pause;

    public override void Initialize()
    {
        base.Initialize();
        // In the mode Never nothing is subscribed, so the queue stays empty.
        if (config.showHealthBars != EShowHealthBars.Never)
            SignalBus.GetStream<SignalShowItemIndicator>().Subscribe(OnShowItemIndicator).TiedTo(Disposables);
    }

    private void OnShowItemIndicator(SignalShowItemIndicator signal)
    {
        // The waiting signal keeps its turn and its world position; only its amount grows. For
        // example, a gain of 5 shows at once, and gains of 3 and 4 with the same id during the
        // pause become one indicator for 7.
        if (_itemsToShow.FirstOrDefault(signal.Equals) is { } waiting)
            waiting.Amount = CurrencyAmount.Sum(waiting.Amount, signal.Amount);
        else
            _itemsToShow.Enqueue(signal);
        ShowNextIndicator();
    }

    private void ShowNextIndicator()
    {
        if (_pause.IsRunning || !_itemsToShow.TryDequeue(out var next))
            return;
        if (FindIcon(next) is { } icon)
            CreateIndicator(next, icon);
        // The pause also follows a gain without an icon, which is dropped but still uses up its
        // turn.
        _pause = tweens.RealDelay(config.resourceIndicatorTimeSpawnLimit, ShowNextIndicator).TiedTo(View);
    }

    private Picture? FindIcon(SignalShowItemIndicator signal)
    {
        switch (signal.Category)
        {
            case EItemCategoryType.Currency:
                return currencies.GetCurrencyDataById(signal.Id)?.icon;
            case EItemCategoryType.Item:
                return items.GetIconByItemId(signal.Id);
            case EItemCategoryType.Skin:
                return skins.GetSkinIcon(signal.Id);
            default:
                log.Error($"[{nameof(ItemIndicatorViewHandler)}] Can't process indicator for item with category: {signal.Category}");
                return null;
        }
    }

    private void CreateIndicator(SignalShowItemIndicator signal, Picture icon)
    {
        var hero = config.usePlayerMainForIndicatorCollectResources ? characters.PlayerMain : null;
        var from = hero?.GetIndicatorSpawnPoint() ?? signal.WorldPosition;
        // The point is another one each time, so only its first place beside him counts.
        var beside = from - (hero?.Transform.Position ?? default);
        View.Rise($"+{signal.Amount.ToFormatNumber()}", icon, Colour.White, share =>
        {
            // Projected again on each call, so the number keeps to its point in the world while
            // the camera moves.
            var point = cameras.View.ToScreen(from).Place;
            // With a follow factor of 2, the number is halfway to the hero at a share of 0.25 and
            // stays with him from 0.5 on. Once he is gone, it uses the fixed point again.
            return hero is { IsGone: false }
                ? Vector2.Lerp(point, cameras.View.ToScreen(hero.Transform.Position + beside).Place,
                    Math.Clamp(config.followFactorIndicatorPlayerMain * share, 0, 1))
                : point;
        }, RiseTime);
    }
}

/// <summary>Requests an icon with a gained amount that rises from a point in the world. Equal signals are merged while they wait.</summary>
public sealed class SignalShowItemIndicator(EItemCategoryType category, string id, long amount, Vector3 worldPosition)
    : IEquatable<SignalShowItemIndicator>
{
    public readonly EItemCategoryType Category = category;
    public readonly string Id = id;
    public readonly Vector3 WorldPosition = worldPosition;
    public long Amount = amount;

    public static SignalShowItemIndicator Currency(CurrencyAmount amount, Vector3 worldPosition)
        => new(EItemCategoryType.Currency, amount.Id, amount.Amount, worldPosition);

    /// <summary>
    /// Leaves out the amount, which changes while a signal waits, and the position, so gains from
    /// different places merge too.
    /// </summary>
    public bool Equals(SignalShowItemIndicator? other) => other is not null && (Category, Id) == (other.Category, other.Id);

    public override bool Equals(object? obj) => Equals(obj as SignalShowItemIndicator);

    public override int GetHashCode() => HashCode.Combine(Category, Id);
}
