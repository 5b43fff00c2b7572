/*
 * Plays the shop in a running game and checks what its cards give, what they cost and when they
 * can be used again. The constructor starts a game and brings it to its arrival, and since xUnit
 * builds a new instance for each test case, no purse, save or clock carries over from one to
 * another. A test usually fills the purse, calls Open, presses cards through Take or by real
 * input, then compares the purse, the recorded events and the chest terms. Waits pass game time,
 * while SkipDate moves the date by minutes or days.
 */
using Keepshore.Engine.Devices;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Services;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Monetization;

public sealed class ShopTests : IDisposable
{
    private readonly GameFixture _game = new();

    public ShopTests() => _game.Arrive();

    /// <summary>
    /// These are looked up at each use instead of being kept in fields, so a test that restarts the
    /// game asks the fixture again and doesn't hold on to an earlier object.
    /// </summary>
    private ICurrencyController Purse => _game.Get<ICurrencyController>();
    private IShopChestController Chests => _game.Get<IShopChestController>();
    private UiShopView Window => _game.Get<UiShopView>();

    [Fact]
    public void ChestsAndGiftsAreAvailableAgainAfterTheirTime()
    {
        Open();
        var (chest, gift) = (Window.collectionShopChest.GetItems()[0], Window.collectionShopGifts.GetItems()[0]);
        Assert.True(Chests.HasAttention());
        List<string> taken = [];
        Chests.OnClaim.Subscribe(taken.Add);
        int items = _game.Save.InventoryItems.Count;
        Take(chest);
        Take(chest);
        // The second press came while the chest was waiting, so two presses add one item.
        Assert.Equal(items + 1, _game.Save.InventoryItems.Count);
        long coins = _game.GetAmount("RegularCoins");
        for (int i = 0; i < 4; i++)
            Take(gift);
        Assert.Equal(["chest_free", "chest_gift", "chest_gift", "chest_gift"], taken);
        // A Take lasts about a second and six have passed since the chest was claimed, so its ten
        // minutes have run down to about 09:54. Longer waits in Take could break this prefix.
        Assert.StartsWith("09:5", chest.textTimer.Text);
        // Four presses brought three gifts, so a third of the gain must equal the amount promised
        // on the card. The coins are counted after the chest was opened, which keeps its contents
        // out of the sum.
        Assert.Equal($"{(_game.GetAmount("RegularCoins") - coins) / 3} coins", gift.textCaption.Text);
        Chests.Claim("chest_gear");
        Assert.False(Chests.HasAttention());

        _game.Loop.Clock.SkipDate(TimeSpan.FromMinutes(10));
        // Ten minutes are enough for the free chest, but the gift has used up its three for the
        // day and still waits.
        Assert.Equal((EShopPayment.Free, EShopPayment.Wait), (Chests.GetTerms("chest_free").Payment, Chests.GetTerms("chest_gift").Payment));
        _game.Restart();
        _game.Arrive();
        // The wait must outlive a restart, or restarting would bring new gifts.
        Assert.Equal(EShopPayment.Wait, Chests.GetTerms("chest_gift").Payment);
        _game.Loop.Clock.SkipDate(TimeSpan.FromDays(1));
        // Each day brings three gifts again.
        foreach (var payment in (EShopPayment[])[EShopPayment.Free, EShopPayment.Free, EShopPayment.Free, EShopPayment.Wait])
        {
            Assert.Equal(payment, Chests.GetTerms("chest_gift").Payment);
            if (payment == EShopPayment.Free)
                Chests.Claim("chest_gift");
        }
        // Setting the clock back brings nothing, but doesn't lock the chest for days either.
        Chests.Claim("chest_free");
        _game.Loop.Clock.SkipDate(-TimeSpan.FromDays(30));
        // A wait counted simply from the claim would now be 30 days and 10 minutes. The expected
        // 10 minutes show that it is limited to the chest's own interval.
        Assert.Equal((EShopPayment.Wait, TimeSpan.FromMinutes(10)), (Chests.GetTerms("chest_free").Payment, Chests.GetTerms("chest_free").Left));
    }

    [Fact]
    public void ATicketOpensAChestOnceADayAndAKeyAtAnyTime()
    {
        _game.Set(("ChestKey", 2), ("Tickets", 3));
        Open();
        // The price is drawn as several runs of text, so they are joined first: one key needed,
        // two owned.
        Assert.Equal("1/2", string.Concat(Window.collectionShopChest.GetItems()[1].textPrice.Runs.Select(static run => run.Text)));
        List<string> spent = [];
        Purse.OnCurrencySpend.Subscribe(amount => spent.Add($"{amount}"));
        for (int i = 0; i < 4; i++)
            Take(Window.collectionShopChest.GetItems()[1]);
        // Four presses make three payments: both keys, then one ticket. Tickets are still left
        // from the three, so it is the daily limit that stops the fourth press.
        Assert.Equal(["ChestKey : 1", "ChestKey : 1", "Tickets : 1"], spent);
        Assert.Equal(EShopPayment.Wait, Chests.GetTerms("chest_gear").Payment);
        _game.Loop.Clock.SkipDate(TimeSpan.FromDays(1));
        Assert.Equal(EShopPayment.Reward, Chests.GetTerms("chest_gear").Payment);

        // A chest may also contain the ticket for the next one.
        _game.Set(("Tickets", 0));
        _game.Wait(1.1f);
        // The terms say Reward whether or not there is a ticket, and the card chooses the button
        // by the purse. It must do so while the shop stays open, hence the wait after each change.
        Assert.Equal((true, false), Buttons());
        _game.Set(("Tickets", 1));
        _game.Wait(1.1f);
        Assert.Equal((false, true), Buttons());

        (bool, bool) Buttons()
        {
            var card = Window.collectionShopChest.GetItems()[1];
            return (card.buttonReward.Object.IsActive, card.buttonTickets.Object.IsActive);
        }
    }

    /// <summary>
    /// The rows cover the order of payment: a key goes first even if there are enough gems, then 20
    /// of the 25 gems, and with neither nothing happens, even with three tickets.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, "")]
    [InlineData(0, 0, 25, "Gem : 20")]
    [InlineData(0, 3, 25, "Gem : 20")]
    [InlineData(0, 3, 0, "")]
    [InlineData(2, 3, 25, "ChestKey : 1")]
    public void AChestWithAPriceTakesAKeyOrElseItsPriceButNoTicket(int keys, int tickets, int gems, string paid)
    {
        // No chest in the table has all of these prices, so one is changed.
        var chest = _game.Get<GameConfig>().GetConfigIAPData().GetChestsData()["chest_gear"];
        (chest.ChestItemPriceCurrency, chest.ChestItemPriceAmount) = ("Gem", 20);
        _game.Set(("ChestKey", keys), ("Tickets", tickets), ("Gem", gems));
        Open();
        List<string> taken = [], spent = [];
        Chests.OnClaim.Subscribe(taken.Add);
        Purse.OnCurrencySpend.Subscribe(amount => spent.Add($"{amount}"));
        Take(Window.collectionShopChest.GetItems()[1]);
        // An empty payment must come with an empty list of claims, so a chest that wasn't paid for
        // can't have been opened.
        Assert.Equal((paid, paid.Length > 0 ? "chest_gear" : ""), (string.Join(", ", spent), string.Join(", ", taken)));
    }

    [Fact]
    public void CoinsAreSoldForATicketOrGemsAndGemsInTheStore()
    {
        _game.Set(("Tickets", 1), ("Gem", 25));
        Open();
        var coins = Window.collectionShopCoins.GetItems();
        // The amounts are what remains after each card: the first takes the only ticket and leaves
        // 25 gems, the second takes 20 gems and leaves 5.
        foreach (var (card, tickets, gems) in ((UiShopItemsView, int, int)[])[(coins[0], 0, 25), (coins[1], 0, 5)])
        {
            long before = _game.GetAmount("RegularCoins");
            Take(card);
            Assert.Equal((tickets, gems, $"{_game.GetAmount("RegularCoins") - before}"),
                (_game.GetAmount("Tickets"), _game.GetAmount("Gem"), card.textCaption.Text));
        }
        // Without a ticket, the card is locked. Without gems, the player is led to them and pays nothing.
        Window.scrollRect.Position = 1;
        Assert.False(coins[0].button.IsInteractable);
        coins[2].button.Click();
        _game.Wait(.5f);
        // The position was set to 1 before the press, so 0 proves that the window scrolled.
        Assert.Equal((5, 0), (_game.GetAmount("Gem"), Window.scrollRect.Position));
        // One press gives what is free, and locks the card.
        _game.Press(Window.collectionShopItemGems.GetItems()[0].button);
        _game.Wait(.5f);
        // The free card adds 10 gems to the 5 that were left.
        Assert.Equal((15, false), (_game.GetAmount("Gem"), Window.collectionShopItemGems.GetItems()[0].button.IsInteractable));
    }

    /// <summary>The second press comes before the player can have seen the window with the goods, so it would go to the card behind.</summary>
    [Theory]
    [InlineData(.2f)]
    [InlineData(.4f)]
    [InlineData(.55f)]
    public void ADoublePressBuysOnce(float gap)
    {
        _game.Set(("Gem", 50), ("ChestKey", 1));
        Open();
        PressTwice(Window.collectionShopCoins.GetItems()[1]);
        // One purchase costs 20 of the 50 gems. A second would leave 10.
        Assert.Equal(30, _game.GetAmount("Gem"));

        // After the last key, the same card takes a ticket.
        _game.Press(_game.Get<UiCharItemReceivedInfoView>().buttonClose);
        _game.Wait(1);
        List<string> spent = [];
        Purse.OnCurrencySpend.Subscribe(amount => spent.Add($"{amount}"));
        PressTwice(Window.collectionShopChest.GetItems()[1]);
        Assert.Equal(["ChestKey : 1"], spent);

        void PressTwice(UiShopItemsView card)
        {
            // The place is worked out once, before the first press, so the second goes to the same
            // point of the screen, whatever lies there by then.
            var place = _game.Loop.Canvases.ToScreen(card.button.Rect);
            _game.Player.Press(place);
            _game.Wait(gap);
            _game.Player.Press(place);
            _game.Wait(1);
        }
    }

    /// <summary>After the last key, the card offers the next chest for an advert. Once there was one, it would begin by itself.</summary>
    [Fact]
    public void ADoublePressWithTheLastKeyWaitsForNoAdvert()
    {
        _game.Set(("ChestKey", 1), ("Tickets", 0));
        // The chest may contain tickets, with which he would need no advert.
        Purse.OnCurrencyAdd.Where(static amount => amount.Id == "Tickets").Subscribe(_ => _game.Set(("Tickets", 0)));
        var adverts = _game.Get<IAdController>();
        // An advert has to be shown before the shop opens, because the fault guarded against here
        // appears only after a first one.
        _game.StepUntil(() => adverts.IsRewardedAvailable(""), "an advert");
        adverts.ShowRewarded("", static _ => { });
        _game.Wait(3);
        Open();
        var card = Window.collectionShopChest.GetItems()[1];
        var place = _game.Loop.Canvases.ToScreen(card.button.Rect);
        _game.Player.Press(place);
        _game.Wait(.4f);
        _game.Player.Press(place);
        _game.Wait(1);
        // The key is spent and the card offers the advert, but no countdown runs, so the second
        // press has started nothing.
        Assert.Equal((0, true, false), (_game.GetAmount("ChestKey"), card.buttonReward.Object.IsActiveInScene, card.buttonReward.HasActiveUpdateCountdown));
    }

    /// <summary>Otherwise it would jump to the cross, and the next press would close the shop.</summary>
    [Fact]
    public void TheFocusStaysOnAGiftThatWasTaken()
    {
        Open();
        var (focus, received) = (_game.Loop.Canvases.Presses.Focus, _game.Get<UiCharItemReceivedInfoView>());
        foreach (var card in (UiShopItemsView[])[Window.collectionShopGifts.GetItems()[0], Window.collectionShopItemGems.GetItems()[0]])
        {
            // Tab is pressed until the focus reaches the card. The limit of 40 ends the loop if
            // the card can't be reached.
            for (int i = 0; i < 40 && focus.Widget != card.button; i++)
                _game.Press(Key.Tab);
            _game.Wait(.5f);
            _game.Press(Key.Enter);
            _game.Wait(1);
            // A card may give its goods without this window, and Escape would then go to the shop
            // itself.
            if (received.IsShow())
                _game.Press(Key.Escape);
            _game.Wait(1);
            Assert.Same(card.button, focus.Widget);
        }
    }

    [Fact]
    public void TheEastGateUnlocksTheShop()
    {
        var buttons = _game.Get<UiSettingsOpenView>();
        Assert.False(buttons.buttonShop.IsLive);
        _game.Building("BuildingGateEast").LevelUp(1);
        _game.StepUntil(_game.Get<UiAccentHandView>().IsShow, "the hand");
        Assert.True(buttons.buttonShop.IsLive);
        // Open isn't called here: pressing the hand's button must itself bring up the shop.
        _game.Press(_game.Get<UiAccentHandView>().buttonClose);
        Assert.True(Window.IsShow());
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Goes straight to the presenter, so the other tests don't need the East gate to be built.
    /// </summary>
    private void Open()
    {
        _game.Get<UiShopViewPresenter>().Open();
        _game.Wait(.5f);
    }

    /// <summary>
    /// Presses a card and closes the window with the goods if one came up, so that the next Take
    /// starts from the shop. A card that gives nothing is allowed, which lets tests press once too
    /// often.
    /// </summary>
    private void Take(UiShopItemsView card)
    {
        card.button.Click();
        _game.Wait(.5f);
        if (_game.Get<UiCharItemReceivedInfoView>() is { } received && received.IsShow())
            received.buttonClose.Click();
        _game.Wait(.5f);
    }
}
