/*
 * Pays out the reward of an entity once it is marked as destroyed, then announces it by a window
 * or by indicators. Everything is applied before anything is shown, and the announcement reads the
 * collected RewardsListItem, not the configured values. Only the window can be delayed, by a timer
 * that is dropped at tear-down.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Inventory.Windows;

namespace Keepshore.Game.Inventory.Finds;

/// <summary>Rewards the player for destroyed objects.</summary>
public sealed class GiveItemOnDestroySystem(
    GameContext context, IRewardController rewards, IEquipmentAnimationService equipment, SignalBus signals, Clock clock,
    IUiCharItemReceivedInfoViewPresenter window) : CleanupReactiveSystem<GameEntity>(context), ITearDownSystem
{
    private readonly Subject<GameEntity> _onGive = new();
    /// <summary>
    /// The timer of a delayed window. It starts as an empty disposable, so it can be disposed of
    /// before any window was scheduled. Disposing of it cancels only the window, since the reward
    /// has been applied by then.
    /// </summary>
    private IDisposable _pendingWindow = Disposable.Empty;

    /// <summary>Emits each object before its reward is given.</summary>
    public Observable<GameEntity> OnGive => _onGive;

    public void TearDown() => _pendingWindow.Dispose();

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.Collect(GameMatcher.Destroyed.Added);

    protected override bool Filter(GameEntity entity) => entity.HasGiveItemOnDestroy && entity.IsDestroyed;

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
            Give(entity, entity.GiveItemOnDestroy.Values);
    }

    private void Give(GameEntity entity, GiveItemOnDestroyValues values)
    {
        // A Subject calls its subscribers at once, so they still see the player's state without
        // this reward.
        _onGive.OnNext(entity);
        var given = new RewardsListItem { Currencies = values.currencies };
        rewards.ApplyRewardItems(values.items, given);
        rewards.ApplyRewardSkins(values.skins, given);
        // Currencies come last and are read from the collected reward, so an amount that the item
        // or skin step adds there is paid too.
        rewards.ApplyRewardCurrencies(given.Currencies);
        foreach (var item in values.items)
        {
            // Plays once per flagged entry, whatever its amount.
            if (item.playEquipAnimation)
                equipment.PlayWeaponEquip(item.name);
        }
        if (values.notificationType == ENotificationType.Popup)
            OpenWindow(given, values.showWindowDelay);
        else
            ShowIndicators(entity, given, values);
    }

    private void OpenWindow(RewardsListItem given, float delay)
    {
        if (delay <= 0)
        {
            window.OpenRewardsListItem(given, null);
            return;
        }
        _pendingWindow.Dispose();
        // The delay is in seconds and runs on the game's timers.
        _pendingWindow = Observable.Timer(TimeSpan.FromSeconds(delay), clock.GameTimers).Subscribe(_ => window.OpenRewardsListItem(given, null));
    }

    private void ShowIndicators(GameEntity entity, RewardsListItem given, GiveItemOnDestroyValues values)
    {
        // The entity's position is read only when no transform is set. The filter doesn't ask for
        // a position, so an object with indicators needs one of the two.
        var from = values.indicatorTransform?.Position ?? entity.GetPosition();
        foreach (var currency in given.Currencies)
            signals.Fire(SignalShowItemIndicator.Currency(currency, from));
        foreach (var (id, count) in given.Items)
            signals.Fire(new SignalShowItemIndicator(EItemCategoryType.Item, id, count, from));
        foreach (var (id, count) in given.Skins)
            signals.Fire(new SignalShowItemIndicator(EItemCategoryType.Skin, id, count, from));
    }
}

[Game(65)]
public sealed class GiveItemOnDestroyComponent : EpComponent<GiveItemOnDestroyValues>
{
    public override string ToString() => "GiveItemOnDestroy";
}

/// <summary>The reward for a destroyed object, and the way to announce it.</summary>
public sealed class GiveItemOnDestroyValues
{
    public ENotificationType notificationType;

    /// <summary>Starting point of the indicators; the object itself if null.</summary>
    public Transform? indicatorTransform;
    /// <summary>
    /// In seconds, and used only with Popup; 0 or less opens the window at once.
    /// </summary>
    public float showWindowDelay;
    /// <summary>
    /// FindContents replaces this list when it is constructed.
    /// </summary>
    public List<CurrencyAmount> currencies = [];
    public List<ItemAmount> skins = [];
    public List<ItemAmount> items = [];
}

/// <summary>Rewards the player when the building is destroyed.</summary>
public sealed class OcGiveItemOnDestroy : ObjectComponent<GiveItemOnDestroyComponent>;

/// <summary>The way to announce a reward.</summary>
public enum ENotificationType
{
    /// <summary>
    /// As the zero value this is the default, so a reward that sets no type opens the window.
    /// </summary>
    Popup = 0,
    Indicator = 1,
}
