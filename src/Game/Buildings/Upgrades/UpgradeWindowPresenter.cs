using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Input;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;
using Keepshore.Game.Visuals.Flying;
using R3;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>A window of a building that is not paid in its zone.</summary>
public interface IUpgradeWindow
{
    /// <param name="hasUpgradeBeforeOpen">It shows the next level after one was bought.</param>
    void Open(GameEntity entity, bool hasUpgradeBeforeOpen);

    void Close();
}

/// <summary>Sells a building's next level. For a ticket or an advert it has coins, or a whole level if the settings say so.</summary>
public abstract class UpgradeWindowPresenter<TView>(
    ICurrencyController purse, IUpgradeProvider upgrades, Claims claims, CoinTickets tickets, UiFxViewPresenter effects, GameConfig config) : UiPresenter<TView>, IUpgradeWindow, ITickable where TView : UpgradeWindowView
{
    /// <summary>How far the window has faded in when the player can have noticed it.</summary>
    private const float Noticed = .75f;

    private InputSystem _input = null!;
    private RewardedOffer _offer = null!;
    private IReadOnlyList<CurrencyAmount> _price = [];

    /// <summary>The building that is shown, or was shown last.</summary>
    protected GameEntity? Entity { get; private set; }

    /// <summary>Something was bought since the window opened.</summary>
    protected bool HasUpgrade { get; private set; }

    private string AdPlacement => IsGiftCoins ? "ad_rewarded_building_getcoins" : "ad_rewarded_upgrade_building_level";

    private bool IsGiftCoins => Settings.RwUnitUpgradeShowCurrency;

    private AdConfig Settings => config.GetAdConfigData();

    private bool CanPay => _price.Count > 0 && purse.HasCurrency(_price);

    public void Construct(InputSystem input) => _input = input;

    public override void Initialize()
    {
        base.Initialize();
        Hide();
        View.buttonUpgrade.Clicked.Subscribe(_ => Buy()).TiedTo(Disposables);
        // What he has collected may still be in the air when he comes.
        purse.OnCurrencyChange.Where(_ => IsShow()).Subscribe(_ => View.buttonUpgrade.IsInteractable = CanPay).TiedTo(Disposables);
        _offer = new RewardedOffer(claims, View.buttonUpgradeFree, View.buttonTickets, Give) { Limit = tickets };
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
        // They are covered then, but keys reach them.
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
        if (GetCoins() is { } coins)
        {
            View.textGift.Text = View.textTicketGift.Text = "+" + coins.Amount.ToFormatNumber();
            // Coins help also while the building has to wait.
            View.buttonUpgradeFree.Button.IsInteractable = View.buttonTickets.IsInteractable = true;
        }
        else
        {
            (View.textGift.Text, View.textTicketGift.Text) = (Translate("general_free"), Translate("general_upgrade"));
        }
        if (!IsShow() || View.IsClosing)
            View.ShowAnimation(this);
        _offer.Present(AdPlacement);
    }

    /// <summary>Whoever walks on in the moment in which it opens has not come for it.</summary>
    public void Tick()
    {
        if (IsShow() && !View.IsClosing && View.CanvasGroup.Alpha < Noticed && _input.Wish != default)
            View.HideAnimation(this);
    }

    public virtual void Close()
    {
        if (!IsShow())
            return;
        View.HideAnimation(this);
        if (!HasUpgrade)
            SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_ui_barrack_close"));
    }

    /// <summary>It also opens when there is nothing more to sell.</summary>
    protected virtual bool ShowsHighestLevel => false;

    /// <summary>Fills in what the building is and will be.</summary>
    protected abstract void ShowLevel(GameEntity entity);

    /// <summary>What the building waits for.</summary>
    protected abstract string Describe(RequiredBuildingData required);

    private CurrencyAmount? GetCoins() => IsGiftCoins ? tickets.GetOffer(Settings.RwBuildingCoinsMultiplier) : null;

    private void Give()
    {
        if (GetCoins() is not { } coins)
        {
            LevelUp();
            return;
        }
        purse.AddCurrency(coins);
        effects.ShowCollectAdvanceAnimation(coins.Amount, coins.Currency!, View.buttonTickets.Rect);
        if (Entity is not null)
            Open(Entity, hasUpgradeBeforeOpen: false);
    }

    /// <summary>Sells one level. The second click of a double click would otherwise pay for the level after it, which nobody has read.</summary>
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

/// <summary>What a next level costs, and the buttons that bring it.</summary>
public abstract class UpgradeWindowView : UiViewCanvasGroup
{
    public required Button buttonUpgrade { get; init; }

    /// <summary>Has the gift for an advert.</summary>
    public required ButtonRewardSmart buttonUpgradeFree { get; init; }

    /// <summary>Stands in its place for whoever has a ticket.</summary>
    public required Button buttonTickets { get; init; }

    /// <summary>What the two golden buttons bring.</summary>
    public required Label textGift { get; init; }

    /// <inheritdoc cref="textGift"/>
    public required Label textTicketGift { get; init; }

    public required UiCurrencyViewBase currencyView { get; init; }

    /// <summary>Covers the buttons while the building must wait.</summary>
    public required SceneObject maxLevelObject { get; init; }

    /// <summary>What another building has to reach.</summary>
    public required Label textLevelNumber { get; init; }
}
