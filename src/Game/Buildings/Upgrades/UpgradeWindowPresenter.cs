using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>The window that a zone opens to sell the next level of its building, if the zone takes no payment itself.</summary>
public interface IUpgradeWindow
{
    /// <param name="hasUpgradeBeforeOpen">Whether the window shows the next level right after an upgrade.</param>
    void Open(GameEntity entity, bool hasUpgradeBeforeOpen);

    void Close();
}

/// <summary>Sells the next level of a building. For a ticket or an advert it gives coins or a whole level, as configured.</summary>
public abstract class UpgradeWindowPresenter<TView>(ICurrencyController purse, IUpgradeProvider upgrades, Claims claims, UpgradeGift gift)
    : UiPresenter<TView>, IUpgradeWindow where TView : UpgradeWindowView
{
    private RewardedOffer _offer = null!;
    private IReadOnlyList<CurrencyAmount> _price = [];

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
        // Collected coins may still be flying to the purse when the window opens.
        purse.OnCurrencyChange.Where(_ => IsShow()).Subscribe(_ => View.buttonUpgrade.IsInteractable = CanPay).TiedTo(Disposables);
        _offer = gift.MakeOffer(View, Give);
    }

    public void Open(GameEntity entity, bool hasUpgradeBeforeOpen)
    {
        var building = entity.BuildingView.BuildingView;
        (Entity, HasUpgrade) = (entity, hasUpgradeBeforeOpen);
        _price = building.Level > 0 ? building.UpgradeData?.ResourceLevels.GetValueOrDefault(building.Level)?.UpgradePrices ?? [] : [];
        if (_price.Count == 0 && !ShowsHighestLevel)
        {
            Close();
            return;
        }
        bool canUpgrade = upgrades.CanUpgrade(entity, out _);
        (View.buttonUpgrade.Object.IsActive, View.maxLevelObject.IsActive) = (canUpgrade, !canUpgrade);
        // A free level needs a possible upgrade, too.
        View.buttonUpgradeFree.Button.IsInteractable = View.buttonTickets.IsInteractable = canUpgrade;
        if (!upgrades.CheckRequiredBuildings(entity, out var required))
            View.textLevelNumber.Text = Describe(required);
        if (_price.Count > 0)
        {
            View.currencyView.icon.Picture = _price[0].Currency!.icon;
            View.currencyView.textAmount.Text = _price[0].Amount.ToFormatNumber();
        }
        View.buttonUpgrade.IsInteractable = CanPay;
        ShowLevel(entity);
        if (gift.Coins is { } coins)
        {
            View.textGift.Text = View.textTicketGift.Text = "+" + coins.Amount.ToFormatNumber();
            // Coins help even if the requirements are not met yet.
            View.buttonUpgradeFree.Button.IsInteractable = View.buttonTickets.IsInteractable = true;
        }
        else
        {
            (View.textGift.Text, View.textTicketGift.Text) = (Translate("general_free"), Translate("general_upgrade"));
        }
        if (!IsShow() || View.IsClosing)
            View.ShowAnimation(this);
        _offer.Present(gift.AdPlacement);
    }

    public virtual void Close()
    {
        if (!IsShow())
            return;
        bool wasFullyShown = View.CanvasGroup.Alpha >= 1;
        View.HideAnimation(this);
        if (wasFullyShown && !HasUpgrade)
            SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_ui_barrack_close"));
    }

    /// <summary>Whether the window also opens at the highest level.</summary>
    protected virtual bool ShowsHighestLevel => false;

    /// <summary>Shows the current and the next level.</summary>
    protected abstract void ShowLevel(GameEntity entity);

    /// <summary>Describes an unmet requirement.</summary>
    protected abstract string Describe(RequiredBuildingData required);

    private void Give()
    {
        if (gift.Coins is not { } coins)
        {
            LevelUp();
            return;
        }
        gift.Give(coins, View.buttonTickets.Rect);
        if (Entity is not null)
            Open(Entity, hasUpgradeBeforeOpen: false);
    }

    /// <summary>Sells one level. The lock of the claims ignores the second click of a double click, which would pay for a level that the player hasn't read about.</summary>
    private void Buy() => claims.ForTrade(() =>
    {
        // The purse or the town may have changed since the window opened.
        if (!CanPay || Entity is null || !upgrades.CanUpgrade(Entity, out _))
            return false;
        purse.SpendCurrencies(_price);
        LevelUp();
        return true;
    }, () => SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_event_building_upgraded")));

    private void LevelUp()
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
}

/// <summary>The price of the next level, and the buttons to get it.</summary>
public abstract class UpgradeWindowView : UiViewCanvasGroup
{
    public required Button buttonUpgrade { get; init; }

    /// <summary>Gives the gift for an advert.</summary>
    public required ButtonRewardSmart buttonUpgradeFree { get; init; }

    /// <summary>Replaces <see cref="buttonUpgradeFree"/> if the player has a ticket.</summary>
    public required Button buttonTickets { get; init; }

    /// <summary>The text on <see cref="buttonUpgradeFree"/>.</summary>
    public required Label textGift { get; init; }

    /// <summary>The text on <see cref="buttonTickets"/>.</summary>
    public required Label textTicketGift { get; init; }

    public required UiCurrencyViewBase currencyView { get; init; }

    /// <summary>Replaces the upgrade button while a requirement is unmet. It must not cover the gift, which may still be available.</summary>
    public required SceneObject maxLevelObject { get; init; }

    /// <summary>The unmet requirement.</summary>
    public required Label textLevelNumber { get; init; }
}
