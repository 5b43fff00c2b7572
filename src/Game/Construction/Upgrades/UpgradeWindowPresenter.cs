using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Construction.Upgrades;

/// <summary>The window that a zone opens to sell the next level of its building, if the zone takes no payment itself.</summary>
public interface IUpgradeWindow
{
    /// <param name="hasUpgradeBeforeOpen">Whether the window shows the next level right after an upgrade.</param>
    void Open(GameEntity entity, bool hasUpgradeBeforeOpen);

    void Close();
}

/// <summary>Sells the next level of a building, and has a gift beside it.</summary>
public abstract class UpgradeWindowPresenter<TView>(ICurrencyController purse, IUpgradeProvider upgrades, IBuildingsProvider buildings, Claims claims)
    : UiPresenter<TView>, IUpgradeWindow where TView : UpgradeWindowView
{
    private IReadOnlyList<CurrencyAmount> _price = [];

    protected Claims Claims => claims;

    /// <summary>The building that is shown, or was shown last.</summary>
    protected GameEntity? Entity { get; private set; }

    /// <summary>Whether the player has just got a level in this window. Taking coins resets it.</summary>
    protected bool HasUpgrade { get; private set; }

    private bool CanPay => _price.Count > 0 && purse.HasCurrency(_price);

    public override void Initialize()
    {
        base.Initialize();
        Hide();
        View.buttonUpgrade.Clicked.Subscribe(_ => Buy()).TiedTo(Disposables);
        View.buttonUpgrade.Refused.Subscribe(_ => ShowSource()).TiedTo(Disposables);
        // Collected coins may still be flying to the purse when the window opens.
        purse.OnCurrencyChange.Where(_ => IsShow()).Subscribe(_ => ShowMeans()).TiedTo(Disposables);
    }

    public void Open(GameEntity entity, bool hasUpgradeBeforeOpen)
    {
        var building = entity.Building;
        (Entity, HasUpgrade) = (entity, hasUpgradeBeforeOpen);
        _price = building.Level > 0 ? building.UpgradeData?.ResourceLevels.GetValueOrDefault(building.Level)?.UpgradePrices ?? [] : [];
        if (_price.Count == 0 && !ShowsHighestLevel)
        {
            Close();
            return;
        }
        bool canUpgrade = upgrades.CanUpgrade(entity, out _);
        View.buttonUpgrade.Object.IsActive = canUpgrade;
        View.maxLevelObject.IsActive = !canUpgrade;
        if (!upgrades.CheckRequiredBuildings(entity, out var required))
            View.textLevelNumber.Text = Localization.Describe(required, buildings);
        View.collectionPrices.Show(_price);
        ShowMeans();
        View.textTitle.Text = building.GetCaptionWithLevel();
        ShowLevel(entity);
        bool isOpening = !View.IsOpen;
        if (isOpening)
            View.ShowAnimation(this);
        OfferGift(entity, canUpgrade, isOpening);
        // The gift may be gone with the level that was just bought. A countdown that went on would press the locked button.
        if (!View.buttonUpgradeFree.Button.IsInteractable)
            View.buttonUpgradeFree.ResetState();
    }

    public virtual void Close()
    {
        if (!IsShow())
            return;
        View.HideAnimation(this);
        if (!HasUpgrade)
            SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_ui_barrack_close"));
    }

    /// <summary>Whether the window also opens at the highest level.</summary>
    protected virtual bool ShowsHighestLevel => false;

    /// <summary>Shows the current and the next level.</summary>
    protected abstract void ShowLevel(GameEntity entity);

    /// <param name="canUpgrade">Whether the next level is possible, which the player may also get free of charge.</param>
    /// <param name="isOpening">Whether the window opens now. Otherwise it shows the next level after an upgrade.</param>
    protected abstract void OfferGift(GameEntity entity, bool canUpgrade, bool isOpening);

    protected void LevelUp()
    {
        if (Entity is not { } entity)
            return;
        HasUpgrade = true;
        SignalBus.Fire(new SignalStartBuildingUpgrade(entity));
        if (ShowsHighestLevel || entity.UpgradeTrigger.Data.UpgradeTriggerZone?.Object.IsActiveInScene == true)
            Open(entity, hasUpgradeBeforeOpen: true);
        else
            Close();
    }

    /// <summary>Marks the parts of the price that the player lacks.</summary>
    private void ShowMeans()
    {
        View.collectionPrices.Tint(purse, View.colorEnough, View.colorNotEnough);
        View.buttonUpgrade.IsInteractable = CanPay;
    }

    /// <summary>Says where the player gets the first part of the price that he lacks.</summary>
    private void ShowSource()
    {
        if (!CanPay && _price.FirstOrDefault(price => !purse.HasCurrency(price)) is { } missing)
            SignalBus.Fire(new SignalShowSource(missing.Id, IsInWindow: true));
    }

    /// <summary>
    /// Sells one level. The lock of the claims ignores the second click of a double click, which would pay for a level that the player hasn't read about.
    /// </summary>
    private void Buy() => claims.ForTrade(() =>
    {
        // The purse or the town may have changed since the window opened.
        if (!CanPay || Entity is null || !upgrades.CanUpgrade(Entity, out _))
            return false;
        purse.SpendCurrencies(_price);
        LevelUp();
        return true;
    }, () => SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_event_building_upgraded")));
}

/// <summary>The price of the next level, and the buttons to get it.</summary>
public abstract class UpgradeWindowView : UiViewCanvasGroup
{
    /// <summary>The building and its level.</summary>
    public required Label textTitle { get; init; }

    public required Button buttonUpgrade { get; init; }

    /// <summary>Gives the gift for an advert.</summary>
    public required ButtonRewardSmart buttonUpgradeFree { get; init; }

    public required UiCollection<UiCurrencyView> collectionPrices { get; init; }
    public required Colour colorEnough { get; init; }
    public required Colour colorNotEnough { get; init; }

    /// <summary>Replaces the upgrade button while a requirement is unmet. It must not cover the gift, which may still be available.</summary>
    public required SceneObject maxLevelObject { get; init; }

    /// <summary>The unmet requirement.</summary>
    public required Label textLevelNumber { get; init; }
}
