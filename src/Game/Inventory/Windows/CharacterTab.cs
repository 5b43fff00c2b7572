using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Progression;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;
using R3;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>The logic of one tab in the hero's window.</summary>
internal abstract class CharacterTab
{
    /// <summary>Fills the tab with the current data, also when it is already open.</summary>
    public abstract void Show();

    public virtual void Hide()
    {
    }

    /// <summary>Returns the badge for what the player can do in the tab, also while it is closed.</summary>
    public virtual EAttentionState GetAttention() => EAttentionState.None;
}

/// <summary>The view of one tab.</summary>
public abstract class UiCharacterTabView : UiView
{
    /// <summary>The feature that unlocks the tab.</summary>
    public required EFeatureUnlockType FeatureUnlockType { get; init; }
}

/// <summary>The tab of the hero's lessons.</summary>
internal sealed class SkillsTab : CharacterTab
{
    private readonly UiTabSkillsView _view;
    private readonly IUiCharUpgradeViewPresenter _lessons;

    public SkillsTab(UiTabSkillsView view, IUiCharUpgradeViewPresenter lessons, ICurrencyController purse)
    {
        (_view, _lessons) = (view, lessons);
        lessons.OnUpdateItems.Subscribe(_ =>
        {
            foreach (var (currency, amount) in view.uiResourceItemViews)
                amount.Draw(purse.GetCurrencyDataById(currency)?.icon, purse.GetAmount(currency));
        }).TiedTo(view);
    }

    public override void Show() => _lessons.Open(_view.uiCharUpgradeView);

    public override void Hide() => _lessons.Close();

    public override EAttentionState GetAttention() => _lessons.HasAttention() ? EAttentionState.Upgrade : EAttentionState.None;
}

public sealed class UiTabSkillsView : UiCharacterTabView
{
    /// <summary>The amounts that the player has of the currencies for lessons, with the currencies' ids.</summary>
    public required IReadOnlyList<(string Currency, UiCurrencyViewBase Amount)> uiResourceItemViews { get; init; }

    public required UiCharUpgradeView uiCharUpgradeView { get; init; }
}

/// <summary>The tab of the goods in the hero's purse.</summary>
internal sealed class ResourcesTab(UiTabResourcesView view, ICurrencyController purse, TweenSystem tweens) : CharacterTab
{
    private Tween _filling;

    public override void Show()
    {
        Hide();
        view.collectionSlotCurrencyView.Clear();
        string[] goods = [.. purse.Currencies.Keys.Where(id => purse.HasCurrency(id) && purse.GetCurrencyDataById(id) is { isImportant: false, isKey: false, isTicket: false, HasXp: false })];
        view.rootFrameNoResources.IsActive = goods.Length == 0;
        // Adds one good per step, so that no frame has to create all of them.
        _filling = tweens.Sequence().InRealTime().TiedTo(view);
        foreach (var (i, id) in goods.Index())
            _filling.CallAt(i * Clock.StepLength, () => view.collectionSlotCurrencyView.AddItem().currencyView.Draw(purse.GetCurrencyDataById(id)!.icon, purse.GetAmount(id)));
    }

    public override void Hide() => _filling.Kill();
}

public sealed class UiTabResourcesView : UiCharacterTabView
{
    public required SceneObject rootFrameNoResources { get; init; }

    public required UiCollection<SlotItemCurrencyView> collectionSlotCurrencyView { get; init; }
}
