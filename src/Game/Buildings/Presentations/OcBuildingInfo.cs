using Keepshore.Engine.Cameras;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Monetization.Adverts;

namespace Keepshore.Game.Buildings.Presentations;

/// <summary>
/// Shows the building from near, with a page about what it is now. That is a flight of the camera like any other, so it has its turn,
/// and the player has control again whatever happens to the building.
/// </summary>
/// <param name="virtualCameraInfo">Sees the whole building; off but for that moment.</param>
public sealed class OcBuildingInfo(VirtualCamera virtualCameraInfo) : Role<OcBuildingInfo, BuildingInfoComponent>
{
    private const int InfoPriority = 50;

    private GameConfig _gameConfig = null!;
    private CameraDirector _director = null!;
    private ICharactersController _characters = null!;
    private IAdController _adverts = null!;
    private Lazy<IUiBuildingAccentViewPresenter> _window = null!;

    /// <summary>The page is open or waits for its turn.</summary>
    public bool IsShowInfo { get; private set; }

    public VirtualCamera VirtualCameraInfo => virtualCameraInfo;

    public void Construct(GameConfig gameConfig, CameraDirector director, ICharactersController characters, IAdController adverts, Lazy<IUiBuildingAccentViewPresenter> window)
        => (_gameConfig, _director, _characters, _adverts, _window) = (gameConfig, director, characters, adverts, window);

    public bool HasInfo(int level) => _gameConfig.GetBuildingsTableData().HasBuildingInfo(Entity.BuildingView.BuildingView.BuildingData.Id, level);

    /// <param name="close">Called once, when the player has seen it.</param>
    public void ShowInfo(Action? close)
    {
        IsShowInfo = true;
        CameraFlight? flight = null;
        flight = _director.Fly(new CameraFlight(this)
        {
            Stay = float.PositiveInfinity,
            Arrived = () => Begin(() => flight!.Stay = 0),
            Shown = () =>
            {
                End();
                close?.Invoke();
            },
        });
    }

    private void Begin(Action close)
    {
        if (IsGone)
            return;
        (virtualCameraInfo.Priority, virtualCameraInfo.Object.IsActive) = (InfoPriority, true);
        _characters.ShowPlayerMain(false);
        _adverts.BlockShowInterstitial(true);
        _window.Value.Open(Entity, close);
    }

    private void End()
    {
        _window.Value.Close();
        _adverts.BlockShowInterstitial(false);
        _characters.ShowPlayerMain(true);
        virtualCameraInfo.Object.IsActive = false;
        IsShowInfo = false;
    }
}

[Game(5)]
public sealed class BuildingInfoComponent : DataComponent<OcBuildingInfo>;
