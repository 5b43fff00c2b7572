/*
 * Moves each cart through a cycle of loaded, taken and waiting. SetUp connects the cart's events
 * and calls Update, which also runs on each timer event and derives zone, sign, stock and broken
 * state from the building's level and the saved time of the last taking. Whichever way the player
 * takes the goods, the path ends in Give, which pays out the stock, saves the time and calls
 * Update again.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Gives the goods of a cart to the player, and loads the cart again after a while. The save contains the time at which they were taken.</summary>
public sealed class RwCardAddedReactiveSystem(
    GameContext context, ITimerMainLevelController timer, IRewardProvider rewards, ICurrencyController purse, Claims claims, StandingClaims standing,
    Lazy<UiChestRewardPresenter> window, IGameDataController data, GameConfig config, Log log)
    : BuildingRoleSystem<OcRwCard, RwCardComponent>(context)
{
    private const string AdPlacement = "ad_rewarded_cart";

    private const int MaxPieces = 15;

    /// <summary>How far the goods scatter, as a multiple of the usual distance.</summary>
    private const float CurveMultiplier = 1.5f;

    private Dictionary<string, RwCartVo> Carts => data.CurrentGameData.LevelVo.RwCarts;
    private AdConfig Settings => config.GetAdConfigData();

    protected override void SetUp(BuildingView building, OcRwCard cart)
    {
        // This must come before the first Update, which reads whether the sign's button is active
        // to decide if the trigger zone is shown.
        SetRwUiType(cart);
        cart.ActivateUiTriggerZone.OnActivate.Where(_ => cart.IsLoaded).Subscribe(_ =>
        {
            building.LevelView?.SetAnimationTrigger(OcRwCard.Beckons);
            claims.ReportSeen(AdPlacement, GetGood(cart));
        }).TiedTo(cart);
        building.OnLevelChange.Subscribe(_ =>
        {
            // The good depends on the level and Update fills only an empty stock, so without this
            // step the cart would keep the goods of the old level while GetLoad counts those of
            // the new one.
            cart.Unload();
            Update(cart);
        }).TiedTo(cart);
        timer.OnUpdateTimePassedSeconds.Subscribe(_ => Update(cart)).TiedTo(cart);
        Update(cart);
    }

    /// <summary>Sets up how the player takes the goods, depending on the settings.</summary>
    private void SetRwUiType(OcRwCard cart)
    {
        // If the text can't be parsed, type is 0, TRIGGER, so after the error the cart is still
        // offered through the default case below.
        if (!Enum.TryParse(Settings.RwCartUi, ignoreCase: true, out ERwUiType type))
            log.Error($"[{nameof(RwCardAddedReactiveSystem)}] SetRwUiType error parse RwCartUi");
        cart.Sign.button.Object.IsActive = type == ERwUiType.POPUP_SMALL;
        switch (type)
        {
            case ERwUiType.POPUP_SMALL:
                cart.Sign.button.Clicked.Subscribe(_ => Take(cart)).TiedTo(cart);
                break;
            case ERwUiType.POPUP_FULLSCREEN:
                cart.ActivateTriggerZone.Use = ZoneUse.Opens;
                cart.ActivateTriggerZone.OnActivate.Subscribe(_ => Open(cart)).TiedTo(cart);
                cart.ActivateTriggerZone.OnDeactivate.Subscribe(_ => window.Value.Close()).TiedTo(cart);
                // The window also serves other entities and placements, so only a reward for this
                // cart under this placement may empty it.
                window.Value.OnReward.Where(entity => entity == cart.Entity && window.Value.AdPlacement == AdPlacement).Subscribe(_ => Give(cart)).TiedTo(cart);
                break;
            default:
                standing.Offer(cart.ActivateTriggerZone, AdPlacement, () => Give(cart), () => GetGood(cart));
                break;
        }
    }

    private void Update(OcRwCard cart)
    {
        bool isBuilt = cart.Building.Level > 0;
        // Seconds until the next load. Zero or less means ready, and a cart without a saved time
        // is ready at once. With a cooldown of 300 and goods taken 100 seconds ago, 200 are left.
        long left = Carts.TryGetValue(cart.Building.Guid, out var used) ? Settings.RwCartCooldown - timer.SecondsSince(used.LastUsedTime) : 0;
        cart.ActivateTriggerZone.Show(isBuilt && left <= 0 && !cart.Sign.button.Object.IsActive);
        cart.Sign.Object.IsActive = isBuilt && left <= 0;
        cart.IsBroken = isBuilt && left > 0;
        string good = GetGood(cart);
        cart.Sign.icon.Picture = config.CurrencyData[good].icon;
        if (!isBuilt || left > 0)
        {
            cart.Unload();
            return;
        }
        // A load stays as it is when the player reaches a new level.
        if (!cart.IsLoaded)
            cart.StockFormation.Stock.Receive(good, rewards.GetMultiple(good, Settings.RwCartRewardMultiplier));
        cart.Sign.ShowOffer($"+{GetLoad(cart).Amount.ToFormatNumber()}", claims, AdPlacement);
    }

    private void Open(OcRwCard cart)
    {
        var look = config.GetRwUiOfferData().GetDataBySrCurrency(GetGood(cart));
        window.Value.Open(cart.Entity, AdPlacement, new UiOfferDataChest(GetLoad(cart), look?.SRCaption ?? "", config.GetIcon(look?.SRIcon ?? "")));
    }

    private void Take(OcRwCard cart)
    {
        if (!cart.IsLoaded)
            return;
        claims.ReportLookedAt(AdPlacement, GetGood(cart));
        claims.ForTicketOrAdvert(AdPlacement, () => Give(cart), GetGood(cart));
    }

    private void Give(OcRwCard cart)
    {
        if (!cart.IsLoaded)
            return;
        var place = cart.StockFormation.Transform.Position;
        // The load must be read before Update, which empties the stock while the new cooldown
        // runs.
        purse.DropPaidLoot(GetLoad(cart), place, MaxPieces, CurveMultiplier);
        Carts[cart.Building.Guid] = new RwCartVo { LastUsedTime = timer.TimePassedSeconds };
        Update(cart);
    }

    /// <summary>
    /// The amount is what lies in the stock, not a new calculation, so sign, window and payout
    /// agree while the stock is unchanged.
    /// </summary>
    private CurrencyAmount GetLoad(OcRwCard cart)
    {
        string good = GetGood(cart);
        return new CurrencyAmount(config.GetCurrencyData(good), cart.StockFormation.Stock[good]);
    }

    /// <summary>
    /// The level is clamped, so an unbuilt cart at level 0 gets the first good, and with three
    /// goods level 5 gets the third.
    /// </summary>
    private static string GetGood(OcRwCard cart) => cart.GetRewardTypeByLevel(cart.Building.Level);
}

/// <summary>How a cart is offered: by standing in front of it, by a press on its sign, or in a window.</summary>
public enum ERwUiType
{
    TRIGGER = 0,
    POPUP_SMALL = 1,
    POPUP_FULLSCREEN = 2,
}
