using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Progression.Rewards;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Analytics;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>
/// A button that appears from time to time and offers what the current mission needs: an amount of a good, or a harvest boost
/// when a plot has to be cleared.
/// </summary>
public sealed class UiOfferResourcesButtonViewPresenter(
    GameConfig config, UiChestRewardPresenter resources, UiRwChestHarvestBoostPresenter boost, IRewardProvider rewards, ISceneController scenes, IGameDataController data, IBuildingsProvider buildings,
    ICurrencyController purse, ICharactersController characters, ITimerMainLevelController timer, IMissionsController missions, Claims claims, IBuffService buffs, AssetStore assets, TweenSystem tweens)
    : UiPresenter<UiOfferResourcesButtonView>
{
    private const string AdPlacement = "ad_rewarded_ui_offer_get_currency", BoostPlacement = "ad_rewarded_ui_harvest_boost", ClearingMission = "UnlockBuildingByDestroyResource_X";

    private const EBuffType Boost = EBuffType.IncreaseObjectDamage;

    /// <summary>Playing time at the start in which nothing is offered, in seconds.</summary>
    private const int QuietTime = 600;

    /// <summary>The current offer; null while a harvest boost is offered.</summary>
    private UiOfferDataChest? _offer;

    private AdConfig Settings => config.GetAdConfigData();

    private RwUiOfferVo State => data.CurrentGameData.LevelVo.RwUiOffer;

    /// <summary>The building that gives the rewards; null until it is built.</summary>
    private GameEntity? Giver => buildings.GetBuildingViewById(Settings.RwUiOfferRequiredBuilding) is { Level: > 0 } building ? building.Entity : null;

    public override void Initialize()
    {
        base.Initialize();
        View.root.IsActive = false;
        if (!Settings.RwUiOfferEnabled || scenes.IsTravelLevel)
            return;
        foreach (string place in (string[])[AdPlacement, BoostPlacement])
            claims.CountBy(place, () => data.CurrentGameData.UiOfferActivateCount);
        View.button.Clicked.Subscribe(_ => Open()).TiedTo(Disposables);
        timer.OnUpdateTimePassedSeconds.Subscribe(_ => Update()).TiedTo(Disposables);
        missions.OnShowMissionInfo.Where(_ => Settings.RwUiOfferForceOnMission)
            .Subscribe(_ => tweens.RealDelay(Settings.RwUiOfferMissionDelay, () => ComeAfter(Settings.RwUiOfferCooldownTimeMission)).TiedTo(View)).TiedTo(Disposables);
        resources.OnReward.Where(entity => entity == Giver).Subscribe(_ => Give(resources.Offer!.Reward)).TiedTo(Disposables);
        boost.OnReward.Where(entity => entity == Giver).Subscribe(_ => Give(null)).TiedTo(Disposables);
    }

    private void Update()
    {
        if (Giver is null)
            return;
        var state = State;
        // The time doesn't run while the player is deciding.
        if (resources.IsShow() || boost.IsShow())
        {
            state.LastUsedTime++;
            return;
        }
        if (!state.IsActive)
        {
            if (state.LastUsedTime == 0)
                Change(isThere: false);
            ComeAfter(Settings.RwUiOfferCooldownTime);
            return;
        }
        float left = 1 - (float)timer.SecondsSince(state.LastUsedTime) / Settings.RwUiOfferDisappearTime;
        if (left <= 0)
            Change(isThere: false);
        else if (!View.root.IsActive)
            Come();
        else
            View.slider.Value = left;
    }

    private void ComeAfter(float pause)
    {
        if (Giver is null || State.IsActive || timer.TimePassedSeconds < QuietTime || timer.SecondsSince(State.LastUsedTime) < pause)
            return;
        Come();
    }

    /// <summary>Shows the button for the full time, also when the player returns to the island.</summary>
    private void Come()
    {
        if (!ShowOffer())
            return;
        data.CurrentGameData.UiOfferActivateCount++;
        if (_offer is { } offer)
            claims.ReportSeen(AdPlacement, offer.Reward.Id);
        else
            claims.ReportSeen(BoostPlacement, "");
        Change(isThere: true);
    }

    private void Change(bool isThere)
    {
        (State.IsActive, State.LastUsedTime) = (isThere, timer.TimePassedSeconds);
        SignalBus.Fire(new SignalSaveGame());
        if (!isThere)
            View.root.IsActive = false;
    }

    /// <returns>False when there is nothing to offer.</returns>
    private bool ShowOffer()
    {
        bool wantsBoost = WantsBoost();
        _offer = wantsBoost ? null : ChooseOffer();
        if (_offer is { } offer)
            (View.icon.Picture, View.text.Text) = (offer.Reward.Currency?.icon, $"+{offer.Reward.Amount.ToFormatNumber()}");
        else if (wantsBoost)
            (View.icon.Picture, View.text.Text) = (BuffVisualData.Of(assets, Boost)?.icon, config.GetConfigBuffsData().Get(Boost)!.GetVariables<IncreaseObjectDamageVariable>().Growth);
        else
            return false;
        View.slider.Value = 1;
        View.root.IsActive = true;
        return true;
    }

    private bool WantsBoost()
        => Settings is { RwUiOfferForceOnMission: true, RwUiHarvestBoostEnabled: true } && !buffs.HasEffect(Boost)
            && missions.CurrentMission?.MissionData.MissionType == ClearingMission;

    /// <summary>Returns what the mission needs, if that can be offered, or the default currency. The amount grows with the player.</summary>
    private UiOfferDataChest? ChooseOffer()
    {
        var table = config.GetRwUiOfferData();
        string good = missions.CurrentMission?.GetRewardForUiOffer()?.Id ?? "";
        if (table.GetDataBySrCurrency(good) is null)
            good = Settings.RwUiOfferSmartModeDefaultCurrency;
        if (table.GetDataBySrCurrency(good) is not { } look)
            return null;
        int amount = rewards.GetForTicket(config, good, Settings.RwUiOfferMultiplier);
        return new UiOfferDataChest(new CurrencyAmount(config.GetCurrencyData(good), amount), look.SRCaption, config.GetIcon(look.SRIcon));
    }

    private void Open()
    {
        if (Giver is not { } giver)
            return;
        if (_offer is { } offer)
        {
            resources.Open(giver, AdPlacement, offer);
            return;
        }
        if (!claims.HasTickets)
            claims.Report(BoostPlacement, EUiOfferAction.click, "");
        boost.Open(giver);
    }

    /// <param name="reward">Null for a harvest boost.</param>
    private void Give(CurrencyAmount? reward)
    {
        Change(isThere: false);
        if (reward is not null)
        {
            purse.SpendToResourcePanel(reward, characters.PlayerMain?.Transform.Position ?? default);
            return;
        }
        buffs.AddEffect(Boost);
        claims.Report(BoostPlacement, EUiOfferAction.claim, "");
        claims.Report(BoostPlacement, EUiOfferAction.income, "");
    }
}

public sealed class UiOfferResourcesButtonView : UiView
{
    /// <summary>Shown while there is an offer.</summary>
    public required SceneObject root { get; init; }

    public required Button button { get; init; }

    public required Image icon { get; init; }

    public required Label text { get; init; }

    /// <summary>Remaining time of the offer.</summary>
    public required Slider slider { get; init; }
}
