using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Players;

/// <summary>
/// Gets what is cheaper than working for it: free gifts and packs of the shop, coins for gems, and whatever is offered for a ticket or an advert.
/// </summary>
internal sealed class Shortcuts(ScriptedPlayer player, IServices services, HeroCare hero)
{
    /// <summary>Minimum time between two visits to the shop, in seconds.</summary>
    private const double ShopPause = 60;

    /// <summary>Price of the smallest pack of coins that is sold for gems.</summary>
    private const int MinGems = 20;

    /// <summary>
    /// Number of conquered islands after which he buys the packs of the store, each once a day. What their gems and tickets bring grows with his level,
    /// so he waits.
    /// </summary>
    private const int IslandsBeforePacks = 6;

    /// <summary>Pack that tells whether the store sells anything today.</summary>
    private const string PackInStock = "pack_gem_small";

    /// <summary>Adverts are available at all places at the same time, so any place can be asked.</summary>
    private const string AnyAdvert = "ad_rewarded_cart";

    private readonly Claims _claims = services.Get<Claims>();
    private readonly ICurrencyController _purse = services.Get<ICurrencyController>();
    private readonly IShopChestController _chests = services.Get<IShopChestController>();
    private readonly UiShopView _shop = services.Get<UiShopView>();
    private readonly UiOfferResourcesButtonView _offer = services.Get<UiOfferResourcesButtonView>();
    private readonly LiveSet<OcRwChest> _townChests = player.Loop.Scene.Live<OcRwChest>();
    private readonly LiveSet<UiCanvasResourcesButtonRwItem> _help = player.Loop.Scene.Live<UiCanvasResourcesButtonRwItem>();
    private readonly AdConfig _settings = services.Get<GameConfig>().GetAdConfigData();
    private double _nextShop;

    private double Now => player.Loop.Clock.Realtime;
    private bool CanPay => _claims.CanPay(AnyAdvert);

    /// <summary>Whether the rest of a price on the ground is for sale. That costs fewer gems than coins do in the shop.</summary>
    private bool HasHelp => services.Get<IFeatureUnlockController>().IsFeatureActive(EFeatureUnlockType.RwContextGetOffer);

    private bool BuysCoinsInShop => !HasHelp && _purse.GetAmount("Gem") >= MinGems;

    /// <returns>False when nothing is available now.</returns>
    public bool Take() => TakeOffer() || TakeChest() || EmptyCart() || BuyCoins() || GoShopping();

    /// <summary>Buys the rest of a price on the ground for gems, if he has enough of them. He goes to its mark first, and pays what he has.</summary>
    /// <param name="missing">What he lacks.</param>
    /// <returns>False when it costs too much, or when nothing is offered for it yet.</returns>
    public bool Complete(Wish wish, CurrencyAmount missing)
    {
        // The mark takes the gems of the price first.
        long gems = _purse.GetAmount("Gem") - wish.Price.Where(static price => price.Id == "Gem").Sum(static price => price.Amount);
        if (!HasHelp || services.Get<IUiPopupNotEnoughRwViewPresenter>().GetRewardCurrencies([missing]) is not [{ Amount: > 0 } part]
            || MathF.Ceiling((float)missing.Amount / part.Amount * _settings.RwContextGetOfferGemRatio) > gems)
            return false;
        wish.Pay();
        var window = services.Get<UiPopupNotEnoughRwView>();
        player.WaitUntilOrTimeout(() => FindHelp() is not null);
        if (FindHelp() is not { } help)
            return false;
        player.PressUntil(help.button, window.IsShow, "the offer for the price");
        player.Wait(1);
        player.PressUntil(window.buttonGems, () => !window.IsShow(), "the offer to close");
        player.Wait(1);
        return true;

        UiCanvasResourcesButtonRwItem? FindHelp() => _help.FirstOrDefault(static help => help.button.IsAvailable);
    }

    private bool BuyCoins()
        => CanPay && services.Get<IFeatureUnlockController>().IsFeatureActive(EFeatureUnlockType.CharacterUpgradeGetCoins) && hero.BuyCoins();

    private bool TakeOffer()
    {
        if (!_offer.root.IsActive || !_offer.button.IsAvailable || !CanPay)
            return false;
        player.Press(_offer.button.Object);
        Accept();
        return true;
    }

    private bool TakeChest()
    {
        if (!CanPay || _townChests.FirstOrDefault(static chest => chest.IsShown) is not { } chest)
            return false;
        player.WalkTo(chest.ActivateTriggerZone.Transform.Position, shouldStop: () => !chest.IsShown);
        Accept();
        return true;
    }

    private bool EmptyCart()
    {
        foreach (var entity in services.Get<IBuildingsProvider>().GetAllBuildings())
        {
            if (entity is not { HasRwCard: true, RwCard.Data: { IsLoaded: true } cart } || !CanPay)
                continue;
            player.WalkTo(cart.ActivateTriggerZone.Transform.Position);
            player.Press(cart.Sign.button.Object);
            player.WaitUntilOrTimeout(() => !cart.IsLoaded);
            player.Wait(2);
            return true;
        }
        return false;
    }

    /// <summary>Opens chests and gifts that are free or for which the player has a key, and buys coins for gems.</summary>
    private bool GoShopping()
    {
        if (Now < _nextShop || !services.Get<IFeatureUnlockController>().IsFeatureActive(EFeatureUnlockType.Shop))
            return false;
        _nextShop = Now + ShopPause;
        bool buysPacks = services.Get<ISceneController>().CurrentLevelIndex >= IslandsBeforePacks && services.Get<TestStore>().Find(PackInStock) is not null;
        if (!buysPacks && !_chests.HasAttention() && !_purse.HasCurrency("ChestKey") && !BuysCoinsInShop)
            return false;
        player.PressUntil(services.Get<UiSettingsOpenView>().buttonShop, _shop.IsShow, "the shop");
        player.Wait(1);
        if (buysPacks)
            BuyPacks();
        while (FindBargain() is { } card)
        {
            card.button.Click();
            player.Wait(1);
            var received = services.Get<UiCharItemReceivedInfoView>();
            player.PressUntil(received.buttonClose, () => !received.IsShow(), "the window of the received items to close");
        }
        player.PressUntil(_shop.buttonClose, () => !_shop.IsShow(), "the shop to close");
        return true;
    }

    /// <summary>Buys each pack of gems and tickets. The store takes no real money.</summary>
    private void BuyPacks()
    {
        var received = services.Get<UiCharItemReceivedInfoView>();
        // Each purchase renews the cards.
        while (_shop.collectionShopItemGems.GetItems().Concat(_shop.collectionShopItemTickets.GetItems())
            .FirstOrDefault(static card => card.button.IsInteractable) is { } card)
        {
            card.button.Click();
            player.Wait(1);
            if (received.IsShow())
                player.PressUntil(received.buttonClose, () => !received.IsShow(), "the window of the received items to close");
        }
    }

    /// <summary>
    /// Returns a gift or a chest that is free or for which the player has a key; otherwise, if he buys coins, the largest pack that the gems can pay for.
    /// </summary>
    private UiShopItemsView? FindBargain()
        => _shop.collectionShopGifts.GetItems().Concat(_shop.collectionShopChest.GetItems())
            .FirstOrDefault(static card => card.button.IsInteractable && card.rootPrice.IsActive && IsFreeOrHasKey(card))
            ?? (BuysCoinsInShop ? _shop.collectionShopCoins.GetItems()
            .LastOrDefault(card => card.button.IsInteractable && long.Parse(card.textPrice.Text) <= _purse.GetAmount("Gem")) : null);

    /// <summary>A price in keys contains a slash, since it also shows how many keys the player has. Other prices don't.</summary>
    private static bool IsFreeOrHasKey(UiShopItemsView card) => !card.iconPrice.Object.IsActive || card.textPrice.Text.Contains('/');

    /// <summary>Accepts the offer of a window. If no window opens, the offer has ended.</summary>
    private void Accept()
    {
        UiRewardBase[] windows = [services.Get<UiChestRewardPresenter>().View, services.Get<UiRwChestHarvestBoostPresenter>().View];
        player.WaitUntilOrTimeout(() => windows.Any(static window => window.IsShow()));
        if (windows.FirstOrDefault(static window => window.IsShow()) is not { } offer)
            return;
        player.Wait(1);
        Pay(player, offer.buttonTickets, offer.buttonReward);
        player.WaitUntilOrTimeout(() => !offer.IsShow());
        if (offer.IsShow())
            player.PressUntil(offer.buttonClose, () => !offer.IsShow(), "the offer to close");
        player.Wait(1);
    }

    /// <summary>Pays with a ticket; otherwise watches an advert.</summary>
    /// <returns>False when neither is possible.</returns>
    internal static bool Pay(ScriptedPlayer player, Button ticket, ButtonRewardSmart advert)
    {
        if (ticket.IsAvailable)
            player.Press(ticket.Object);
        else if (advert.Button.IsAvailable && advert.CanActivate())
            player.Press(advert.Button.Object);
        else
            return false;
        return true;
    }
}
