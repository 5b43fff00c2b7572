using System.Globalization;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;
using R3;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>The small window of a building that is not paid in its zone.</summary>
public interface IUiButtonsUpgradeViewPresenter
{
    /// <param name="hasUpgradeBeforeOpen">It shows the next level after one was bought.</param>
    void Open(GameEntity entity, bool hasUpgradeBeforeOpen);

    void Close();
}

/// <inheritdoc cref="IUiButtonsUpgradeViewPresenter"/>
public sealed class UiButtonsUpgradeViewPresenter(ICurrencyController purse, IUpgradeProvider upgrades) : UiPresenter<UiButtonsUpgradeView>, IUiButtonsUpgradeViewPresenter
{
    private GameEntity? _entity;
    private IReadOnlyList<CurrencyAmount> _price = [];
    private bool _hasUpgrade;

    private bool CanPay => _price.All(amount => purse.GetAmount(amount.Id) >= amount.Amount);

    public override void Initialize()
    {
        base.Initialize();
        Hide();
        View.buttonUpgrade.Clicked.Subscribe(_ => LevelUp()).TiedTo(Disposables);
    }

    public void Open(GameEntity entity, bool hasUpgradeBeforeOpen)
    {
        var building = entity.BuildingView.BuildingView;
        if (building.Level == 0 || building.UpgradeData?.ResourceLevels.GetValueOrDefault(building.Level) is not { UpgradePrices: [var first, ..] prices })
        {
            Close();
            return;
        }
        (_entity, _price, _hasUpgrade) = (entity, prices, hasUpgradeBeforeOpen);
        View.maxLevelObject.IsActive = !upgrades.CanUpgrade(entity, out _);
        if (!upgrades.CheckRequiredBuildings(entity, out var required))
            View.textLevelNumber.Text = Number(required.Level);
        View.currencyView.icon.Picture = first.Currency!.icon;
        View.currencyView.textAmount.Text = first.Amount.ToFormatNumber();
        View.buttonUpgrade.IsInteractable = CanPay;
        View.statCaption.Text = Translate("general_level");
        View.statCurrent.Text = Number(building.Level);
        View.statNext.Text = Number(building.Level + 1);
        View.ShowAnimation(this);
    }

    public void Close()
    {
        if (!IsShow())
            return;
        View.HideAnimation(this);
        if (!_hasUpgrade)
            SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_ui_barrack_close"));
    }

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    private void LevelUp()
    {
        // The purse or the town may have changed since the window opened.
        if (!View.buttonUpgrade.IsInteractable || _entity is null || !CanPay || !upgrades.CanUpgrade(_entity, out _))
            return;
        var (entity, price) = (_entity, _price);
        _hasUpgrade = true;
        SignalBus.Fire(new SignalStartBuildingUpgrade(entity));
        foreach (var amount in price)
            purse.SpendCurrency(amount);
        SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_event_building_upgraded"));
        if (entity.UpgradeTrigger.Data.UpgradeTriggerZone?.Object.IsActiveInScene == true)
            Open(entity, hasUpgradeBeforeOpen: true);
        else
            Close();
    }
}

/// <summary>What a next level costs, what it changes, and the button that buys it.</summary>
public sealed class UiButtonsUpgradeView : UiViewCanvasGroup
{
    public required Button buttonUpgrade { get; init; }

    public required UiCurrencyViewBase currencyView { get; init; }

    public required Label statCaption { get; init; }

    public required Label statCurrent { get; init; }

    public required Label statNext { get; init; }

    /// <summary>Covers the button while the building must wait.</summary>
    public required SceneObject maxLevelObject { get; init; }

    /// <summary>The level that another building has to reach.</summary>
    public required Label textLevelNumber { get; init; }
}
