using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization;

/// <summary>Asks the player to rate the game after a certain building was built, if the remote settings enable this.</summary>
public sealed class RatingRequest(
    GameConfig gameConfig, IPelorin pelorin, IRemoteConfigController publisher, IBuildingsProvider buildings, ISceneController scenes, SignalBus signals,
    Lifetime lifetime, Log log, UiRateUsPresenter question)
    : IInitializable
{
    private bool IsEnabled => gameConfig.useRemoteConfig && pelorin.GameConfig.rateus_enabled == 1;

    /// <summary>Once the building stands, the publisher may also ask at the start of the home island. The first level is ready before he is.</summary>
    public void Initialize() => signals.GetStream<SignalLevelPrepareComplete>()
        .SelectMany(_ => publisher.IsInitialized ? Observable.Return(Unit.Default) : publisher.OnInitialized)
        .Where(_ => IsEnabled && !scenes.IsTravelLevel && buildings.GetBuildingViewById(gameConfig.buildingBuildIdRateUs) is { Level: > 0 })
        .Subscribe(_ => pelorin.ShowCustomRateAppPopup(0)).TiedTo(lifetime);

    /// <returns>False when nothing is asked after this building.</returns>
    public bool AskAfter(BuildingView building)
    {
        if (!IsEnabled || gameConfig.buildingBuildIdRateUs != building.BuildingData.Id)
            return false;
        if (gameConfig.storeType != EStoreType.Amazon)
        {
            log.Info("Show rate us from Pelorin");
            if (pelorin.ShowRateAppPopup())
                return true;
        }
        question.Open();
        return true;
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
