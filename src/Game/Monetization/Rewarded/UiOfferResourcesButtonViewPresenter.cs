using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Ecs;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Effects;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>A button that appears from time to time and offers the help that <see cref="MissionHelp"/> chooses for the current goal.</summary>
public sealed class UiOfferResourcesButtonViewPresenter(
    GameConfig config, ISceneController scenes, IGameDataController data, IBuildingsProvider buildings, ITimerMainLevelController timer,
    IMissionsController missions, MissionHelp help, MissionHelpSale sale, TweenSystem tweens) : UiPresenter<UiOfferResourcesButtonView>
{
    private MissionHelpOffer? _offer;

    /// <summary>Whether the button is offered. It stays visible while it slides out.</summary>
    private bool _isShown;

    private Tween _slide;

    private AdConfig Settings => config.GetAdConfigData();
    private RwUiOfferVo State => data.CurrentGameData.LevelVo.RwUiOffer;

    /// <summary>Remaining share of the offer's time.</summary>
    private float ShareLeft => 1 - (float)timer.SecondsSince(State.LastUsedTime) / Settings.RwUiOfferDisappearTime;

    /// <summary>The building in whose name the offers are made; null until it is built.</summary>
    private GameEntity? Giver => buildings.GetBuildingViewById(Settings.RwUiOfferRequiredBuilding) is { Level: > 0 } building ? building.Entity : null;

    public override void Initialize()
    {
        base.Initialize();
        View.root.IsActive = false;
        if (!Settings.RwUiOfferEnabled || scenes.IsTravelLevel)
            return;
        sale.SetCounter(() => data.CurrentGameData.UiOfferActivateCount);
        View.button.Clicked.Subscribe(_ => Open()).TiedTo(Disposables);
        timer.OnUpdateTimePassedSeconds.Subscribe(_ => Update()).TiedTo(Disposables);
        missions.OnShowMissionInfo.Where(_ => Settings.RwUiOfferForceOnMission)
            .Subscribe(_ => tweens.RealDelay(Settings.RwUiOfferMissionDelay, () => AppearUnlessRecent(Settings.RwUiOfferCooldownTimeMission))
                .TiedTo(View)).TiedTo(Disposables);
        Localization.OnChangeLanguage.Subscribe(_ => View.text.Text = _offer?.Text ?? "").TiedTo(Disposables);
        sale.OnPaid(() => Giver).Subscribe(Give).TiedTo(Disposables);
        sale.OnClose.Where(_ => State.IsActive && !_isShown).Subscribe(_ => ShowAgain()).TiedTo(Disposables);
    }

    private void Update()
    {
        if (Giver is null)
            return;
        var state = State;
        // The time doesn't run while the player is deciding.
        if (sale.IsOpen)
        {
            state.LastUsedTime++;
            return;
        }
        if (!state.IsActive)
        {
            // The first pause begins when the building is there.
            if (state.LastUsedTime == 0)
                SetActive(isActive: false);
            AppearUnlessRecent(Settings.RwUiOfferCooldownTime);
            return;
        }
        if (ShareLeft <= 0)
            SetActive(isActive: false);
        else if (!_isShown)
            Appear();
        else
            ShowState();
    }

    /// <param name="pause">Minimum time since the end of the last offer, in seconds.</param>
    private void AppearUnlessRecent(float pause)
    {
        if (Giver is null || State.IsActive || timer.SecondsSince(State.LastUsedTime) < pause)
            return;
        Appear();
    }

    /// <summary>Shows the button for the full time, even if its offer began before the level was loaded.</summary>
    private void Appear()
    {
        if (help.Choose() is not { } offer)
            return;
        data.CurrentGameData.UiOfferActivateCount++;
        sale.ReportSeen(offer.Goods);
        SetActive(isActive: true);
        Show(offer);
    }

    /// <summary>
    /// Shows the button for the rest of the time after the player has refused. Goods follow the goal, which may have changed in the meantime, but don't
    /// become a harvest boost.
    /// </summary>
    private void ShowAgain()
    {
        if ((_offer is { Goods: null } ? _offer : help.OfferGoods()) is { } offer)
            Show(offer);
    }

    private void SetActive(bool isActive)
    {
        State.IsActive = isActive;
        State.LastUsedTime = timer.TimePassedSeconds;
        SignalBus.Fire(new SignalSaveGame());
        if (!isActive)
            SlideOut();
    }

    private void Show(MissionHelpOffer offer)
    {
        _offer = offer;
        View.icon.Picture = offer.Icon;
        View.text.Text = offer.Text;
        ShowState();
        if (!_isShown)
            SlideIn();
    }

    /// <summary>Shows the remaining time, and the price, since an advert may have become available.</summary>
    private void ShowState()
    {
        View.slider.Value = ShareLeft;
        sale.ShowPayment(View.payment, _offer?.Goods);
        View.button.IsGrey = View.payment.Clock.IsActive;
    }

    /// <summary>Opens the window of the offer in place of the button.</summary>
    private void Open()
    {
        if (!_isShown || Giver is not { } giver)
            return;
        SlideOut();
        sale.Open(giver, _offer?.Goods);
    }

    private void SlideIn()
    {
        const float Margin = 40;
        _isShown = View.root.IsActive = true;
        _slide.Kill();
        _slide = tweens.ExpandAnimation(View, View.root.Require<Rect>(), EAnimationTarget.Right, ease: Eases.OutBack, unsafeWidth: Margin);
    }

    private void SlideOut()
    {
        if (!_isShown)
            return;
        _isShown = false;
        _slide.Kill();
        _slide = tweens.CollapseAnimation(View, View.root.Require<Rect>(), EAnimationTarget.Left, () => View.root.IsActive = false, Eases.InBack);
    }

    /// <param name="reward">Null for a harvest boost.</param>
    private void Give(CurrencyAmount? reward)
    {
        SetActive(isActive: false);
        sale.Give(reward);
    }
}

public sealed class UiOfferResourcesButtonView : UiView
{
    /// <summary>Shown while there is an offer.</summary>
    public required SceneObject root { get; init; }

    public required Button button { get; init; }
    public required Image icon { get; init; }
    public required Label text { get; init; }

    /// <summary>Shows that the offer costs a ticket or an advert.</summary>
    public required UiPaymentView payment { get; init; }

    /// <summary>Remaining time of the offer.</summary>
    public required Slider slider { get; init; }
}
