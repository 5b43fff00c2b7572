using Keepshore.Game.Buildings;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>Controls one tab of the hero's window.</summary>
public interface ICharacterTab
{
    /// <summary>The feature that unlocks the tab.</summary>
    EFeatureUnlockType Feature { get; }

    /// <summary>Emits when the window has to refresh the hero's stats and the badges of all tabs.</summary>
    Observable<Unit> OnUpdate { get; }

    void Initialize(UiCharacterTabView view);

    /// <summary>Fills the tab with the current data, even when it is already open.</summary>
    void Show();

    void Hide();

    /// <summary>Returns the badge for what the player can do in the tab, even while it is closed.</summary>
    EAttentionState GetAttention();
}

/// <inheritdoc cref="ICharacterTab"/>
public abstract class CharacterTab<TView>(EFeatureUnlockType feature) : ICharacterTab where TView : UiCharacterTabView
{
    public EFeatureUnlockType Feature => feature;
    public virtual Observable<Unit> OnUpdate => Observable.Empty<Unit>();
    protected TView View { get; private set; } = null!;

    public void Initialize(UiCharacterTabView view)
    {
        View = (TView)view;
        Initialize();
    }

    public abstract void Show();

    public virtual void Hide()
    {
    }

    public virtual EAttentionState GetAttention() => EAttentionState.None;

    protected virtual void Initialize()
    {
    }
}

/// <summary>The view of one tab.</summary>
public abstract class UiCharacterTabView : UiView
{
    public required EFeatureUnlockType FeatureUnlockType { get; init; }
}

/// <summary>The tab of the hero's lessons.</summary>
public sealed class SkillsTab(IUiCharUpgradeViewPresenter lessons, ICurrencyController purse) : CharacterTab<UiTabSkillsView>(EFeatureUnlockType.CharUpgrades)
{
    public override Observable<Unit> OnUpdate => lessons.OnUpdateItems;

    public override void Show() => lessons.Open(View.uiCharUpgradeView);

    public override void Hide() => lessons.Close();

    public override EAttentionState GetAttention() => lessons.HasAttention() ? EAttentionState.Upgrade : EAttentionState.None;

    protected override void Initialize() => lessons.OnUpdateItems.Subscribe(_ =>
    {
        foreach (var (currency, amount) in View.uiResourceItemViews)
            amount.Draw(purse.GetCurrencyDataById(currency)?.icon, purse.GetAmount(currency));
    }).TiedTo(View);
}

public sealed class UiTabSkillsView : UiCharacterTabView
{
    /// <summary>The amounts that the player has of the currencies for lessons, with the currencies' ids.</summary>
    public required IReadOnlyList<(string Currency, UiCurrencyViewBase Amount)> uiResourceItemViews { get; init; }

    public required UiCharUpgradeView uiCharUpgradeView { get; init; }
}

/// <summary>The tab of the goods in the hero's purse.</summary>
public sealed class ResourcesTab(ICurrencyController purse, TweenSystem tweens) : CharacterTab<UiTabResourcesView>(EFeatureUnlockType.Inventory)
{
    private Tween _filling;

    public override void Show()
    {
        Hide();
        View.collectionSlotCurrencyView.Clear();
        string[] goods = [.. purse.Currencies.Keys.Where(id => purse.HasCurrency(id)
            && purse.GetCurrencyDataById(id) is { isImportant: false, isKey: false, isTicket: false, HasXp: false })];
        View.rootFrameNoResources.IsActive = goods.Length == 0;
        // Adds one good per step, so that no frame has to create all of them.
        _filling = tweens.Sequence().InRealTime().TiedTo(View);
        foreach (var (i, id) in goods.Index())
            _filling.CallAt(i * Clock.StepLength,
                () => View.collectionSlotCurrencyView.AddItem().currencyView.Draw(purse.GetCurrencyDataById(id)!.icon, purse.GetAmount(id)));
    }

    public override void Hide() => _filling.Kill();
}

public sealed class UiTabResourcesView : UiCharacterTabView
{
    public required SceneObject rootFrameNoResources { get; init; }
    public required UiCollection<SlotItemCurrencyView> collectionSlotCurrencyView { get; init; }
}
