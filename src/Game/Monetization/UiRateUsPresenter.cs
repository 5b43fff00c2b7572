using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization;

/// <summary>
/// Asks the player to rate the game after a certain building was built, if the remote settings enable this. After all others, an advert may follow.
/// </summary>
public sealed class RatingRequest(
    GameConfig gameConfig, IPelorin pelorin, IRemoteConfigController publisher, IBuildingsProvider buildings, ISceneController scenes, SignalBus signals,
    Lifetime lifetime, Log log, UiRateUsPresenter question)
    : IInitializable
{
    private bool IsEnabled => gameConfig.useRemoteConfig && pelorin.GameConfig.rateus_enabled == 1;

    public void Initialize()
    {
        signals.GetStream<SignalBuildingBuild>().Subscribe(signal =>
        {
            if (IsEnabled && gameConfig.buildingBuildIdRateUs == signal.Building.BuildingData.Id)
                Ask();
            else
                signals.Fire(new SignalShowInterstitial("ad_interstitial_event_building_created"));
        }).TiedTo(lifetime);
        // Once the building stands, the publisher may also ask at the start of the home island. The first level is ready before he is.
        signals.GetStream<SignalLevelPrepareComplete>()
            .SelectMany(_ => publisher.IsInitialized ? Observable.Return(Unit.Default) : publisher.OnInitialized)
            .Where(_ => IsEnabled && !scenes.IsTravelLevel && buildings.GetBuildingViewById(gameConfig.buildingBuildIdRateUs) is { Level: > 0 })
            .Subscribe(_ => pelorin.ShowCustomRateAppPopup(0)).TiedTo(lifetime);
    }

    private void Ask()
    {
        if (gameConfig.storeType != EStoreType.Amazon)
        {
            log.Info("Show rate us from Pelorin");
            if (pelorin.ShowRateAppPopup())
                return;
        }
        question.Open();
    }
}

/// <summary>The game's own question, for stores and publishers that have none.</summary>
public sealed class UiRateUsPresenter(IPelorin pelorin) : UiPresenter<UiRateUsView>
{
    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Hide, View.laterBtn, View.backgroundBtn);
        View.rateBtn.Clicked.Subscribe(_ =>
        {
            Hide();
            pelorin.ShowRateAppPopup();
        }).TiedTo(Disposables);
    }

    public void Open() => View.OpenInFront(this);
}

public sealed class UiRateUsView : UiViewCanvasGroup
{
    public required Button backgroundBtn { get; init; }
    public required Button rateBtn { get; init; }
    public required Button laterBtn { get; init; }
}
