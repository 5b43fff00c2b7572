/*
 * Runs the window at the end of an island battle, from stopping the hero to handing over to the
 * map. Construct must come first, then Initialize, which wires the buttons only on a travel level,
 * then Open, which may wait before ShowResult fills the window. Stars start at once, while reward
 * slots, experience and buttons follow on delays in real time. The close button books the plain
 * reward and the larger offer books it multiplied; both are given Leave as the way out. The defeat
 * presenter subscribes to the lost battle itself, while the victory one relies on a call to Open.
 */
using Keepshore.Engine.Input;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Services.Sounds;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Shows the result of a battle step by step. Each button books the reward once and leads on: after a victory to the map, otherwise home.
/// </summary>
public abstract class UiBattleResultPresenterBase<TView> : UiPresenter<TView> where TView : UiBattleResultBase
{
    private const string AdPlacement = "ad_rewarded_reward_screen", AdCloseInterstitial = "ad_interstitial_rewardscreen_close";

    private IBattleController _battle = null!;
    private BattleSpoils _spoils = null!;
    private IProgressBattleController _progress = null!;
    private IUiBattleActivateMapViewPresenter _map = null!;
    private IMainPlayerProvider _players = null!;
    private IInventoryItemsProvider _inventory = null!;
    private UiCharItemReceivedInfoViewPresenter _received = null!;
    private ISceneController _scenes = null!;
    private GameConfig _config = null!;
    private Claims _claims = null!;
    private TweenSystem _tweens = null!;
    private Control _control = null!;
    private RewardedOffer _offer = null!;

    private UiBattleResult Result => View.Result;
    /// <summary>
    /// The floor of 1 keeps a configured 0 or 0.5 from shrinking the reward. At exactly 1 no amount
    /// grows, so OfferMultiplier hides the offer.
    /// </summary>
    private float Multiplier => MathF.Max(1, _config.GetAdConfigData().RwRewardScreenMultiplier);

    /// <summary>
    /// Initialize already reads the scene controller, so this has to run before it.
    /// </summary>
    public void Construct(
        IBattleController battle, BattleSpoils spoils, IProgressBattleController progress, IUiBattleActivateMapViewPresenter map, IMainPlayerProvider players,
        IInventoryItemsProvider inventory, UiCharItemReceivedInfoViewPresenter received, ISceneController scenes, GameConfig config, Claims claims,
        TweenSystem tweens, Control control)
    {
        (_battle, _spoils, _progress, _map, _players, _inventory) = (battle, spoils, progress, map, players, inventory);
        (_received, _scenes, _config, _claims, _tweens, _control) = (received, scenes, config, claims, tweens, control);
    }

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
        if (!_scenes.IsTravelLevel)
            return;
        // Created only on a travel level, and OfferMultiplier needs it, so Open depends on
        // Initialize having passed the check above. The multiplier is read when the reward is
        // taken, not here.
        _offer = new RewardedOffer(_claims, Result.largerReward.buttonReward, Result.largerReward.buttonTickets, () => _spoils.Take(Multiplier),
            Leave, TakeAndLeave);
        // Clicks during an advert are dropped, so the plain reward cannot be claimed while the
        // larger one is being earned.
        Result.buttonClose.Clicked.Where(_ => !_claims.IsAtAdvert).Subscribe(_ =>
        {
            TakeAndLeave();
            SignalBus.Fire(new SignalShowInterstitial(AdCloseInterstitial));
        }).TiedTo(Disposables);
        // Going back clicks the close button instead of leaving directly, so the advert filter and
        // the booking apply here too. While the button is unavailable, nothing happens.
        View.Back = () =>
        {
            if (Result.buttonClose.IsAvailable)
                Result.buttonClose.Click();
        };
    }

    /// <summary>Ends the battle for the hero. While the player is still looking at what he has found, the result waits.</summary>
    public void Open()
    {
        _progress.StopCollectResource();
        // Movement stays blocked until the presenter's disposables are released, not merely until
        // the window closes.
        _control.Take(Controls.Movement).TiedTo(Disposables);
        _players.PlayerMain?.SetCanBeAttacked(false);
        if (_received.IsShow())
            _received.OnHide.Take(1).Subscribe(_ => ShowResult()).TiedTo(Disposables);
        else
            ShowResult();
    }

    protected virtual void ShowResult()
    {
        // Sent before the view opens, so that the request to hide the UI does not come after this
        // window is shown.
        SignalBus.Fire(new SignalHideAllUi());
        Result.buttons.IsActive = false;
        Result.xpView.Object.IsActive = false;
        View.OpenInFront(this);
        // After the last island the first one follows again, and the text says so. The order of travel has several rounds through the islands.
        if (_battle.IsBattleWinInTravel && (_spoils.LevelIndex + 1) % _config.GetIslandsTableData().RoundLength == 0)
            Result.textOutcome.Text = Translate("ui_victory_last");
        Result.starsView.SetStarsCount(_spoils.StarsCount, showAnimation: true);
        ShowReward();
        After(Result.showXpDelay, ShowXp);
        OfferMultiplier();
        After(Result.showButtonCloseDelay, () => Result.buttons.IsActive = true);
    }

    /// <summary>
    /// Offers a larger reward, and shows the amount of its most important currency. If no amount would grow, the offer is hidden: a quarter more of three
    /// coins is nothing.
    /// </summary>
    private void OfferMultiplier()
    {
        // Only amounts that really grow after truncation count: at a multiplier of 1.5, one coin
        // stays 1 and is dropped, while two become 3.
        var rewards = _spoils.GetCollectedResourcesWithReward().Where(amount => !amount.Currency!.HasXp && Multiply(amount) > amount.Amount).ToList();
        // If the preferred currency occurs more than once, its last entry is shown. With no entry
        // left, the result is null and the offer disappears.
        var priority = rewards.FindLast(amount => amount.Id == Result.priorityRewardCurrency) ?? rewards.FirstOrDefault();
        Result.largerReward.Object.IsActive = priority is not null;
        if (priority is null)
            return;
        Result.largerReward.Draw(priority.Currency!.icon, Multiply(priority), Translate("ui_victory_close_accept_multiplier", Multiplier));
        _offer.Present(AdPlacement);
    }

    /// <summary>
    /// Fractions are cut off, so 7 at 1.5 gives 10. The cast to double keeps whole amounts above
    /// 16,777,216 exact, which a float could not.
    /// </summary>
    private long Multiply(CurrencyAmount amount) => (long)(amount.Amount * (double)Multiplier);

    private void ShowXp()
    {
        var gained = _spoils.GetCollectedResourcesWithReward().FirstOrDefault(static amount => amount.Currency!.isXp);
        // The second value is what was already collected in this currency. The view subtracts it
        // from the current experience to find where the bar starts: 120 now with 20 collected
        // starts at 100.
        Result.xpView.ShowXp(gained?.Amount ?? 0, gained is null ? 0 : _progress.GetCollectedResources().GetValueOrDefault(gained.Id));
    }

    /// <summary>Adds all slots at the start, so that nothing moves while they appear one after another.</summary>
    private void ShowReward()
    {
        var slots = new List<(SlotView Slot, SoundFxData? Sound)>();
        Result.collectionSlotCurrencyView.Clear();
        Result.collectionSlotInventoryCells.Clear();
        // The pattern also drops entries without a currency, on which the loop below relies.
        var goods = _spoils.GetCollectedResourcesWithReward().Concat(_spoils.LootCurrencies)
            .Where(static amount => amount is { Amount: > 0, Currency.HasXp: false });
        // Collected and looted amounts of one currency share a slot: 30 and 20 coins appear as 50.
        foreach (var same in goods.GroupBy(static amount => amount.Id))
        {
            var (slot, currency) = (Result.collectionSlotCurrencyView.AddItem(), same.First().Currency!);
            slot.currencyView.Draw(currency.icon, same.Sum(static amount => amount.Amount));
            slots.Add((slot, currency.soundGetCurrency));
        }
        foreach (var (id, count) in _spoils.LootItems)
        {
            // Loot whose id has no item data gets no slot and does not delay the others.
            if (_inventory.GetItemData(id) is null)
                continue;
            var slot = Result.collectionSlotInventoryCells.AddItem();
            slot.uiInventoryCell.ShowItem(id, count.ToFormatNumber());
            slots.Add((slot, _config.GetSoundData().soundUnlockFeature));
        }
        Result.rewardsRoot.IsActive = slots.Count > 0;
        foreach (var (i, (slot, sound)) in slots.Index())
        {
            slot.ShowItem(false);
            // With the default delays, the first three slots appear after 0.5, 0.7 and 0.9
            // seconds, currencies before items.
            After(Result.spawnResourcesDelay + i * Result.spawnResourceItemDelay, () =>
            {
                slot.ShowItem(true);
                SignalBus.Fire(new SignalPlaySoundFx(sound));
            });
        }
    }

    private void TakeAndLeave() => _claims.ForFree(() => _spoils.Take(1), Leave);

    /// <summary>
    /// The map opens only from the callback of the hide animation, and receives the loading of the
    /// game level as its own next step.
    /// </summary>
    private void Leave()
        => View.HideAnimation(this, () => _map.ShowMapExpandBorder(_spoils.LevelIndex, _battle.IsBattleWinInTravel, _scenes.LoadGameLevel));

    private void After(float seconds, Action show) => _tweens.RealDelay(seconds, show).TiedTo(View);
}

/// <summary>Opens when the hero has captured the island.</summary>
public sealed class UiVictoryViewPresenter : UiBattleResultPresenterBase<UiVictoryView>;

/// <summary>Opens when the battle is lost.</summary>
public sealed class UiDefeatViewPresenter(IBattleController battle, ISoundController sounds, GameConfig config)
    : UiBattleResultPresenterBase<UiDefeatView>
{
    /// <summary>
    /// The base class keeps its services private, so this one takes its own. The base runs first,
    /// because Open uses the offer created there.
    /// </summary>
    public override void Initialize()
    {
        base.Initialize();
        battle.OnTravelLose.Subscribe(_ => Open()).TiedTo(Disposables);
    }

    /// <summary>
    /// Placed here and not in Open, so that the defeat sound also waits until the window with found
    /// items has closed.
    /// </summary>
    protected override void ShowResult()
    {
        sounds.PlayMusicTrack(false);
        sounds.PlaySoundFx(config.GetSoundData().soundDefeat);
        base.ShowResult();
    }
}
