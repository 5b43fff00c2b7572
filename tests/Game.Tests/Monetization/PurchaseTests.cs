/*
 * Checks that a payment and its goods stay in step, by comparing the purse, the swords, the save
 * and the receipts of TestStore after a purchase. Buy starts a purchase through
 * IPurchaseController and collects its callbacks in a list, with or without a tester's answer in
 * the store's window. Restart then shows what was really saved. The harder cases stop the game
 * between two file changes, make the files read-only, or restore purchases into a new game.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Logging;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;
using Keepshore.UnderFire;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Monetization;

/// <summary>A purchase is given exactly once, even after a crash.</summary>
public sealed class PurchaseTests : IDisposable
{
    private const string Pack = "pack_gem_small";

    /// <summary>Gems in the pack, and in the captain's offer.</summary>
    private const int GemsPerPurchase = 10;

    private readonly GameFixture _game = new();
    private readonly long _gemsAtStart;

    public PurchaseTests()
    {
        _game.Arrive();
        // Read after the arrival, when the purse is loaded. Later amounts are compared with this
        // one.
        _gemsAtStart = Gems;
    }

    /// <summary>
    /// Looked up again on each access, like the properties below, so that they still work after a
    /// restart.
    /// </summary>
    private long Gems => _game.GetAmount("Gem");
    private int Swords => _game.Get<IInventoryItemsProvider>().GetItemCountById("Sword_Rare");
    private IPurchaseController Purchases => _game.Get<IPurchaseController>();
    private UiTestStoreView Checkout => _game.Get<UiTestStoreView>();

    [Fact]
    public void APackIsGivenOnceAndSoldOnceADay()
    {
        // Buy returns without running the game when nobody answers, so "done" has to be reported
        // before Purchase itself returns.
        Assert.Equal(["done"], Buy(Pack, null));
        Assert.Equal((_gemsAtStart + GemsPerPurchase, 1, null), (Gems, _game.Save.PurchaseTransactionsId.Count, Purchases.GetProductById(Pack)));
        Assert.Equal(["Unavailable"], Buy(Pack, null));
        Restart();
        Assert.Equal((_gemsAtStart + GemsPerPurchase, null), (Gems, Purchases.GetProductById(Pack)));
        _game.Loop.Clock.SkipDate(TimeSpan.FromDays(1));
        Assert.Equal(["done"], Buy(Pack, Checkout.buttonBuy));
        Assert.Equal(_gemsAtStart + GemsPerPurchase * 2, Gems);
        Assert.Equal([Pack, Pack], _game.Save.PurchasesProductId);
        // Setting the clock back neither sells the pack again nor locks it until the old date.
        _game.Loop.Clock.SkipDate(-TimeSpan.FromDays(30));
        Assert.Null(Purchases.GetProductById(Pack));
        // The clock is now 29 days before the last sale (-30 + 1), and yet the pack is available,
        // because one day has passed since the clock was set back.
        _game.Loop.Clock.SkipDate(TimeSpan.FromDays(1));
        Assert.NotNull(Purchases.GetProductById(Pack));
    }

    [Fact]
    public void ACancelledOrFailedPurchaseCostsNothing()
    {
        Assert.Equal(["UserCancelled"], Buy(Pack, Checkout.buttonCancel));
        Assert.Equal(["Unknown"], Buy(Pack, Checkout.buttonFail));
        Assert.Equal((_gemsAtStart, 0), (Gems, _game.Save.PurchaseTransactionsId.Count));
        // The two failures must not use up the day's sale of the pack.
        Assert.Equal(["done"], Buy(Pack, Checkout.buttonBuy));
        Assert.Equal(_gemsAtStart + GemsPerPurchase, Gems);
    }

    [Fact]
    public void AMisspeltCurrencyOfAPackIsNamedInTheLog()
    {
        var errors = new List<string>();
        _game.Loop.Log.Entries.Where(static entry => entry.Kind == LogKind.Error).Subscribe(entry => errors.Add(entry.Text));
        _game.Get<GameConfig>().GetConfigIAPData().GetShopItemByProductId(Pack)!.ShopItemCurrency = "Gme";
        Assert.Equal(["Unavailable"], Buy(Pack, Checkout.buttonBuy));
        Assert.Contains($"[PurchaseController] ApplyReward error : not found currency Gme; for product id = {Pack}", errors);
    }

    /// <summary>The program may end after any change to a file.</summary>
    [Fact]
    public void AnInterruptedPurchaseIsGivenExactlyOnce()
    {
        int swordsBefore = Swords;
        List<Dictionary<string, byte[]>> snapshots = [];
        // Copies the set of files after each change, as a crash at that moment would leave it. The
        // copy shares the byte arrays, so it stays valid only if a change stores a new array
        // instead of writing into the old one.
        _game.Files.Changed = name =>
        {
            if (name != Pelorin.EventsFile)
                snapshots.Add(new(_game.Files.Files));
        };
        Buy("offer_captain", Checkout.buttonBuy);
        // The restarts below change files too. Adding snapshots while the loop goes through the
        // list would throw.
        _game.Files.Changed = null;
        var payments = new HashSet<int>();
        foreach (var snapshot in snapshots)
        {
            // It writes its files when it closes.
            _game.Close();
            _game.Files.Files.Clear();
            foreach (var (name, bytes) in snapshot)
                _game.Files.Files[name] = bytes;
            // The first start completes the purchase, and the second must not repeat it.
            for (int start = 0; start < 2; start++)
            {
                Restart();
                int paid = _game.Get<TestStore>().Receipts.Count(static receipt => receipt.IsConfirmed);
                // With paid = 1, there must be one transaction, one purchased offer, 10 more gems
                // and one more sword. With paid = 0, there must be none of them.
                Assert.Equal((paid, paid, _gemsAtStart + paid * GemsPerPurchase, swordsBefore + paid),
                    (_game.Save.PurchaseTransactionsId.Count, _game.Get<IOffersState>().PurchasedOffers.Count(), Gems, Swords));
                payments.Add(paid);
            }
        }
        // Both outcomes must have occurred. Otherwise the test would also pass if there were no
        // snapshots, or if all came from before the payment.
        Assert.Equal([0, 1], payments);
    }

    [Fact]
    public void APurchaseIsGivenOnceWhenTheGameIsKilled()
        => Assert.Equal([_gemsAtStart + GemsPerPurchase, _gemsAtStart + GemsPerPurchase], CutPurchase.Run(starts: 2));

    [Fact]
    public void APurchaseStaysOpenUntilTheGoodsAreOnDisk()
    {
        _game.Files.IsReadOnly = true;
        // The list is empty at first and is filled later by the callback, once the goods can be
        // saved. Until then the receipt stays unconfirmed.
        var calls = Buy(Pack, null);
        _game.Wait(5);
        Assert.Empty(calls);
        Assert.False(_game.Get<TestStore>().Receipts.Single().IsConfirmed);
        _game.Files.IsReadOnly = false;
        _game.Wait(5);
        Assert.Equal(["done"], calls);
        for (int start = 0; start < 2; start++)
        {
            Restart();
            Assert.Equal((_gemsAtStart + GemsPerPurchase, true), (Gems, _game.Get<TestStore>().Receipts.Single().IsConfirmed));
        }
    }

    [Fact]
    public void APurchaseOnAJourneyIsKeptAtHome()
    {
        _game.Sail();
        Assert.Equal(["done"], Buy(Pack, Checkout.buttonBuy));
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        Assert.Equal(_gemsAtStart + GemsPerPurchase, Gems);
        Restart();
        Assert.Equal(_gemsAtStart + GemsPerPurchase, Gems);
    }

    [Fact]
    public void ALostRemovalOfAdvertsIsRestored()
    {
        Buy("noads_island", null);
        Assert.True(_game.Get<IPelorin>().IsPremium);
        // Clears both the flag and the saved product ids, so that neither can pass for a
        // successful restoration.
        _game.Get<IPelorin>().IsPremium = false;
        _game.Save.PurchasesProductId.Clear();
        Purchases.RestoreAppleTransactions();
        Assert.True(_game.Get<IPelorin>().IsPremium);
    }

    /// <summary>The offer also contains 5 tickets.</summary>
    [Fact]
    public void InANewGameOnlyTheOfferThatRemovesAdvertsIsRestoredAndOnlyOnce()
    {
        Buy("offer_captain", null);
        Buy("offer_quiet_noads", null);
        _game.Get<IGameDataController>().Reset();
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        _game.Get<IPelorin>().IsPremium = false;
        // Counted after the reset, since the new game has its own purse and gear. Of two
        // restorations, only the first may add the 5 tickets.
        var (swordsBefore, gemsBefore, ticketsBefore) = (Swords, Gems, _game.GetAmount("Tickets"));
        for (int i = 0; i < 2; i++)
            Purchases.RestoreAppleTransactions();
        Assert.Equal((swordsBefore, gemsBefore, ticketsBefore + 5, true), (Swords, Gems, _game.GetAmount("Tickets"), _game.Get<IPelorin>().IsPremium));
    }

    public void Dispose() => _game.Dispose();

    private void Restart()
    {
        _game.Restart();
        _game.Arrive();
        _game.Wait(.1f);
    }

    /// <param name="answer">What a tester presses in the store's window; null for a player, whom nobody asks.</param>
    /// <returns>The reported results, to which later ones are added.</returns>
    private List<string> Buy(string product, Button? answer)
    {
        List<string> calls = [];
        // The build type decides whether the store's window asks for an answer, so it is set again
        // for each purchase.
        _game.Get<GameConfig>().BuildType = answer is null ? EBuildType.Release : EBuildType.Debug;
        Purchases.Purchase(product, _ => calls.Add("done"), failure => calls.Add($"{failure.PurchaseFailureReason}"));
        if (answer is null)
            return calls;
        _game.Wait(.5f);
        _game.Press(answer);
        // A second press must not change anything.
        answer.Click();
        _game.Wait(.5f);
        return calls;
    }
}
