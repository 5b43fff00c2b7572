using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Remote;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization;

/// <summary>Asks the player to rate the game after a certain building was built, if the remote settings enable this.</summary>
public sealed class RatingRequest(GameConfig gameConfig, IPelorin pelorin, Log log, UiRateUsPresenter? question = null)
{
    /// <returns>False when nothing is asked after this building.</returns>
    public bool AskAfter(BuildingView building)
    {
        if (!gameConfig.useRemoteConfig || pelorin.GameConfig.rateus_enabled != 1 || gameConfig.buildingBuildIdRateUs != building.BuildingData.Id)
            return false;
        if (gameConfig.storeType == EStoreType.Amazon)
        {
            question?.Show();
            return true;
        }
        log.Info("Show rate us from Pelorin");
        pelorin.ShowRateAppPopup();
        return true;
    }
}

/// <summary>The game's own question, for stores that have none.</summary>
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

    public override void Show()
    {
        base.Show();
        View.Object.SiblingIndex = int.MaxValue;
    }
}

public sealed class UiRateUsView : UiViewCanvasGroup
{
    public required Button backgroundBtn { get; init; }

    public required Button rateBtn { get; init; }

    public required Button laterBtn { get; init; }
}
