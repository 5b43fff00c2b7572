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
public sealed class UiButtonsUpgradeViewPresenter(ICurrencyController purse, IUpgradeProvider upgrades, Claims claims) : UiPresenter<UiButtonsUpgradeView>, IUiButtonsUpgradeViewPresenter
{
    private const string AdPlacement = "ad_rewarded_upgrade_building_level";

    private RewardedOffer _offer = null!;
    private GameEntity? _entity;
    private IReadOnlyList<CurrencyAmount> _price = [];
    private bool _hasUpgrade;

    private bool CanPay => _price.All(amount => purse.GetAmount(amount.Id) >= amount.Amount);

    public override void Initialize()
    {
        base.Initialize();
        Hide();
        View.buttonUpgrade.Clicked.Subscribe(_ => Buy()).TiedTo(Disposables);
        _offer = new RewardedOffer(claims, View.buttonUpgradeFree, View.buttonTickets, LevelUp);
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
        bool canUpgrade = upgrades.CanUpgrade(entity, out _);
        View.maxLevelObject.IsActive = !canUpgrade;
        // They are covered then, but keys reach them.
        View.buttonUpgradeFree.Button.IsInteractable = View.buttonTickets.IsInteractable = canUpgrade;
        if (!upgrades.CheckRequiredBuildings(entity, out var required))
            View.textLevelNumber.Text = Number(required.Level);
        View.currencyView.icon.Picture = first.Currency!.icon;
        View.currencyView.textAmount.Text = first.Amount.ToFormatNumber();
        View.buttonUpgrade.IsInteractable = CanPay;
        var (caption, now, next) = entity.HasProductionCharacter
            ? ("general_max_units", entity.ProductionCharacter.Data.GetMaxUnits, entity.ProductionCharacter.Data.GetMaxUnitsNext)
            : ("general_level", building.Level, building.Level + 1);
        (View.statCaption.Text, View.statCurrent.Text, View.statNext.Text) = (Translate(caption), Number(now), Number(next));
        View.ShowAnimation(this);
        _offer.Present(AdPlacement);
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

    private void Buy()
    {
        // The purse or the town may have changed since the window opened.
        if (!View.buttonUpgrade.IsInteractable || !CanPay || _entity is null || !upgrades.CanUpgrade(_entity, out _))
            return;
        purse.SpendCurrencies(_price);
        LevelUp();
        SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_event_building_upgraded"));
    }

    private void LevelUp()
    {
        if (_entity is not { } entity)
            return;
        _hasUpgrade = true;
        SignalBus.Fire(new SignalStartBuildingUpgrade(entity));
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

    /// <summary>Gives the level for an advert.</summary>
    public required ButtonRewardSmart buttonUpgradeFree { get; init; }

    /// <summary>Stands in its place for whoever has a ticket.</summary>
    public required Button buttonTickets { get; init; }

    public required UiCurrencyViewBase currencyView { get; init; }

    public required Label statCaption { get; init; }

    public required Label statCurrent { get; init; }

    public required Label statNext { get; init; }

    /// <summary>Covers the buttons while the building must wait.</summary>
    public required SceneObject maxLevelObject { get; init; }

    /// <summary>The level that another building has to reach.</summary>
    public required Label textLevelNumber { get; init; }
}
