/*
 * Checks how rewarded and interstitial adverts are shown, limited and counted, and how a reward is
 * paid for with an advert, a ticket or gems. The tests start at the ad controller, go on to
 * Claims, which takes the payment and then gives, and end with the two windows built on it. The
 * constructor waits until a rewarded advert is available, so a test can show one at once. Adverts,
 * pauses between presses and countdowns run on the game's clock, so the waits between the steps
 * are part of what is tested.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Ui.Widgets;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

public sealed class AdvertTests : IDisposable
{
    private const string AdPlacement = "ad_rewarded_chest";

    private readonly GameFixture _game = new();
    /// <summary>
    /// The results handed to the callbacks of ShowRewarded, in the order in which they arrive.
    /// </summary>
    private readonly List<bool> _answers = [];

    public AdvertTests()
    {
        _game.Arrive();
        _game.StepUntil(() => Adverts.IsRewardedAvailable(AdPlacement), "adverts");
    }

    private IAdController Adverts => _game.Get<IAdController>();
    private ICurrencyController Purse => _game.Get<ICurrencyController>();

    /// <summary>
    /// The second request is refused at once with false while the first advert runs on and is
    /// answered with true at its end. One view is counted, and a wait of about four minutes begins.
    /// </summary>
    [Fact]
    public void OneRewardedAdvertRunsAtATimeAndEachIsAnsweredOnce()
    {
        Adverts.ShowRewarded(AdPlacement, _answers.Add);
        Adverts.ShowRewarded(AdPlacement, _answers.Add);
        Assert.Equal([false], _answers);
        _game.Wait(5);
        Assert.Equal([false, true], _answers);
        Assert.Equal((1, false), (_game.Save.RwCommonAccumulatedViews, Adverts.IsRewardedAvailable(AdPlacement)));
        // A restart doesn't shorten the wait for the next advert.
        var now = _game.Loop.Clock.UtcNow;
        _game.Restart();
        // Sets the date back to the moment before the restart, so that only the saved end of the
        // wait can keep the advert unavailable.
        _game.Loop.Clock.SkipDate(now - _game.Loop.Clock.UtcNow);
        _game.Arrive();
        _game.Wait(1);
        Assert.False(Adverts.IsRewardedAvailable(AdPlacement));
        _game.Loop.Clock.SkipDate(TimeSpan.FromMinutes(4));
        Assert.True(Adverts.IsRewardedAvailable(AdPlacement));
    }

    /// <summary>
    /// An advert broken off by a restart is neither answered nor followed by the long wait: the
    /// next is ready within two seconds.
    /// </summary>
    [Fact]
    public void AnotherAdvertIsAvailableAfterQuittingDuringOne()
    {
        Adverts.ShowRewarded(AdPlacement, _answers.Add);
        _game.Wait(1);
        _game.Restart();
        _game.Arrive();
        _game.StepUntil(() => Adverts.IsRewardedAvailable(AdPlacement), "the next advert", timeout: 2);
        Assert.Empty(_answers);
    }

    /// <summary>
    /// Requests five kinds of moments in turn. A block stops ordinary places but lets the one for
    /// inactivity through; a lock stops both and ends by itself after FeatureUnlockAdDelay.
    /// </summary>
    [Fact]
    public void AnAdvertForInactivityIgnoresABlockButNotALock()
    {
        var shown = new List<string>();
        Adverts.OnShowInterstitial.Subscribe(shown.Add);
        void Request(string place)
        {
            _game.Fire(new SignalShowInterstitial(place));
            // Gives each request time of its own, so that a missing advert is due to the block or
            // lock and not to the request before it.
            _game.Wait(1.1f);
        }
        Request("first");
        Adverts.BlockShowInterstitial(true);
        Request("blocked");
        Request("ad_interstitial_event_inactivity");
        Adverts.BlockShowInterstitial(false);
        Adverts.LockShowInterstitialAndAutoUnLock();
        Request("locked");
        Request("ad_interstitial_event_inactivity");
        _game.Wait(_game.Get<GameConfig>().GetAdConfigData().FeatureUnlockAdDelay);
        Request("last");
        Assert.Equal(["first", "ad_interstitial_event_inactivity", "last"], shown);
    }

    [Fact]
    public void AClaimPaysOnceAndGivesOnce()
    {
        var claims = _game.Get<Claims>();
        var calls = new List<string>();
        // Records the tickets left at the moment of giving, which shows that payment comes first:
        // from 3 tickets, the reward is given at 2.
        void Give() => calls.Add($"given at {_game.GetAmount("Tickets")}");
        _game.Set(("Tickets", 3));
        claims.ForTicket(Give, () => calls.Add("shown"));
        // Follows without a pause and is ignored like a double click, so no second ticket is
        // taken.
        claims.ForTicket(Give);
        Assert.Equal(["given at 2", "shown"], calls);
        _game.Wait(.5f);

        claims.ForAdvert(AdPlacement, Give);
        // Ignored as well, because a claim is still open while the advert runs. The reward that
        // follows is given at 2 tickets, so the advert cost none.
        claims.ForTicket(Give);
        Assert.Equal(2, calls.Count);
        _game.Wait(5);
        Assert.Equal(["given at 2", "shown", "given at 2"], calls);
        // Three tickets can't be paid from two, so the result is false and nothing is given; a
        // price of exactly two empties the purse.
        Assert.False(claims.ForPrice(new CurrencyAmount(Purse.GetTicketCurrencyData(), 3), Give));
        Assert.True(claims.ForPrice(new CurrencyAmount(Purse.GetTicketCurrencyData(), 2), Give));
        Assert.Equal("given at 0", calls[^1]);
    }

    /// <summary>
    /// Shortens one wait by ticket, by advert and by gems, then tries it with too few gems, and
    /// finally lets the time run out, upon which the window closes itself.
    /// </summary>
    [Fact]
    public void AWaitIsShortenedForATicketAnAdvertOrGems()
    {
        var (window, skipped, closed) = (_game.Get<UiTimerSpeedUpPopupViewPresenter>(), new List<int>(), 0);
        var view = window.View;
        _game.Set(("Tickets", 1));
        _game.Set(("Gem", 11));
        window.Open("House", "ad_rewarded_time_skip_build", skipped.Add, () => closed++);
        // A gem skips one minute, and a ticket or an advert two.
        window.StartTimer(601, 900);
        // 601 seconds are ten minutes and one second, rounded up to 11 gems. The window is active
        // only for the name it was opened with.
        Assert.Equal((true, false, "11", "02:00"),
            (window.IsActive("House"), window.IsActive("Tent"), view.uiCurrencyViewButtonCurrencyClaim.textAmount.Text, view.textSkipCountRw.Text));
        // 299 of 900 seconds have passed, about a third.
        Assert.Equal(1f / 3, view.timer.imageSliderProgress.FillAmount, tolerance: .01f);
        _game.Wait(.7f);

        _game.Press(view.buttonTicketsClaim);
        Assert.Equal([120], skipped);
        // The last ticket is spent, so the advert's button takes the place of the ticket's.
        Assert.Equal((false, true), (view.buttonTicketsClaim.Object.IsActive, view.buttonRewardClaim.Object.IsActive));
        // A second press that followed at once would be that of a double click.
        _game.Wait(.5f);
        _game.Press(view.buttonRewardClaim.Button);
        _game.StepUntil(() => skipped.Count == 2, "the advert to end");
        _game.Wait(.7f);
        window.StartTimer(90, 900);
        // 90 seconds cost 2 gems, and the two minutes of an advert would cover them entirely. The
        // gems skip exactly the 90 seconds left and leave 9 of 11.
        Assert.Equal(("2", "All of it"), (view.uiCurrencyViewButtonCurrencyClaim.textAmount.Text, view.textSkipCountRw.Text));
        _game.Press(view.buttonCurrencyClaim);
        Assert.Equal((90, 9), (skipped[2], _game.GetAmount("Gem")));

        _game.Wait(.5f);
        window.StartTimer(601, 900);
        view.buttonCurrencyClaim.Click();
        // With 9 gems for a price of 11 nothing is skipped; an offer opens that names the whole
        // price, not the missing 2.
        Assert.Equal((3, "11"), (skipped.Count, _game.Get<UiOfferNotEnoughView>().currencyNeed.textAmount.Text));
        _game.Get<UiOfferNotEnoughView>().buttonGetCurrency.Click();
        Assert.True(_game.Get<UiShopView>().IsShow());
        window.StartTimer(1, 900);
        _game.Wait(2);
        Assert.Equal((1, false), (closed, view.IsShow()));
    }

    /// <summary>
    /// Pressing during the wait for the next advert isn't lost: the button shows the countdown, and
    /// at its end the advert opens without another press and its reward is given.
    /// </summary>
    [Fact]
    public void AnEarlyPressCountsDownToTheNextAdvertWhichThenOpens()
    {
        Adverts.ShowRewarded(AdPlacement, _answers.Add);
        _game.StepUntil(() => _answers.Count == 1, "the first advert to end");
        var (window, skipped) = (_game.Get<UiTimerSpeedUpPopupViewPresenter>(), new List<int>());
        var button = window.View.buttonRewardClaim;
        // Without tickets the window offers the advert.
        _game.Set(("Tickets", 0));
        window.Open("House", "ad_rewarded_time_skip_build", skipped.Add, close: null);
        window.StartTimer(601, 900);
        _game.Wait(1);
        _game.Press(button.Button);
        Assert.Matches("^03:5[0-9]$", button.textCountdown!.Text);
        // Jumps past the rest of the wait, of which a little under four minutes was left.
        _game.Loop.Clock.SkipDate(TimeSpan.FromMinutes(4));
        _game.StepUntil(() => skipped.Count == 1, "the second advert to end", timeout: 5);
        Assert.False(button.HasActiveUpdateCountdown);
    }

    /// <summary>
    /// Opens a window three times, and it is left by ticket, by advert and by the close button. The
    /// entity passed to Open must come back with each result.
    /// </summary>
    [Fact]
    public void ARewardWindowReportsItsResult()
    {
        // The window is put together by hand from the template below; Construct, Initialize and
        // SetAdPlacement have to come before the first Open.
        var view = _game.Services.Copy(Offer, _game.Get<UiTimerSpeedUpPopupView>().Object.Parent);
        var window = new OfferPresenter(_game.Get<Claims>(), _game.Get<ISceneController>());
        window.Construct(view, _game.Get<ILocalizationProvider>(), _game.Get<ILocalizationSetter>(), _game.Get<SignalBus>());
        window.Initialize();
        window.SetAdPlacement(AdPlacement);
        var (entity, calls) = (_game.Get<GameContext>().CreateEntity(), new List<string>());
        window.OnReward.Subscribe(giver => calls.Add($"given {giver == entity}"));
        window.OnCloseWithOutReward.Subscribe(giver => calls.Add($"refused {giver == entity}"));
        var (sent, clicks) = (_game.RecordSignals<SignalAnalyticsCustomSend>(), _game.RecordSignals<SignalButtonClick>());

        _game.Set(("Tickets", 1));
        window.Open(entity);
        _game.Wait(.6f);
        _game.Press(view.buttonTickets);
        _game.Wait(.6f);
        // A ticket closes the window with a click signal but without any analytics event, since no
        // advert was involved.
        Assert.Equal((0, 0, 1, false), (_game.GetAmount("Tickets"), sent.Count, clicks.Count, view.IsShow()));
        window.Open(entity);
        _game.Wait(.6f);
        _game.Press(view.buttonReward.Button);
        _game.StepUntil(() => !view.IsShow(), "the advert to end");
        // Events are compared by action_type where they have one and otherwise by their name,
        // which makes one readable sequence out of both kinds.
        Assert.Equal(["ad_rewarded_start", "rewarded_offer", "show", "click", "claim", "ad_rewarded_shown", "income"],
            sent.Select(static signal => signal.EventData!.GetValueOrDefault("action_type", signal.EventName)));
        window.Open(entity);
        view.buttonClose.Click();
        Assert.Equal(["given True", "given True", "refused True"], calls);
        // Two after three openings; the first was settled with a ticket and sent no advert events.
        Assert.Equal(2, Adverts.GetAdShowCount(AdPlacement));
    }

    /// <summary>
    /// A placement with a counter set through SetCounter reports custom_ctr with that counter's
    /// value, here 7, as the single event.
    /// </summary>
    [Fact]
    public void AnOfferWithACounterOfItsOwnIsNotCountedAsAStartedAdvert()
    {
        _game.Set(("Tickets", 0));
        var (claims, sent) = (_game.Get<Claims>(), _game.RecordSignals<SignalAnalyticsCustomSend>());
        claims.SetCounter(AdPlacement, static () => 7);
        claims.ReportSeen(AdPlacement);
        Assert.Equal(("custom_ctr", 7), (Assert.Single(sent).EventName, sent[0].EventData!["count"]));
    }

    [Fact]
    public void TheNumberOfOfferedAdvertsIsWrittenAtOnce()
    {
        _game.Wait(1);
        var written = new List<string>();
        // Attached only now, so the writes made while arriving aren't recorded.
        _game.Files.Changed = written.Add;
        Adverts.IncrementAdShowCount(AdPlacement);
        // No step lies between counting and this check, so the file must be written within the
        // call itself. The restart then proves that the number is read back.
        Assert.Contains(Preferences.FileName, written);
        _game.Restart();
        _game.Arrive();
        Assert.Equal(1, Adverts.GetAdShowCount(AdPlacement));
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The smallest view the presenter can work with: a window frame with an advert and a ticket
    /// button, and the labels and image it expects.
    /// </summary>
    private static readonly Template<UiRewardBase> Offer = new("Offer", static () =>
    {
        var frame = new WindowFrame(600, 500);
        var (advert, ticket) = (GiftButtons.ForAdvert(Rect.At(.2f, .5f, 200, 140), new Label()),
            GiftButtons.ForTicket(Rect.At(.8f, .5f, 200, 140), new Label()));
        frame.Content.Add(advert.Object);
        frame.Content.Add(ticket.Object);
        return frame.Root.Add(new UiRewardBase
        {
            Body = frame.Body, caption = new Label(), icon = new Image(),
            buttonClose = frame.Close, buttonCloseBack = frame.Background, buttonReward = advert, buttonTickets = ticket,
        });
    });

    /// <summary>
    /// Adds nothing to the base but the answer that no travel level is required, so the test
    /// exercises the base class's own behaviour.
    /// </summary>
    private sealed class OfferPresenter(Claims claims, ISceneController scenes) : UiRewardPresenterBase<UiRewardBase>(claims, scenes)
    {
        protected override bool IsTravelLevelRequired => false;
    }
}
