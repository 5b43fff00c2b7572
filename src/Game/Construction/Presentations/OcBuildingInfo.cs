using Keepshore.Engine.Cameras;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Construction.Presentations;

/// <summary>
/// Shows the building close up, with a page about its current level. This is an ordinary camera flight, so it waits for its turn, and the player
/// regains control even if the building disappears.
/// </summary>
/// <param name="virtualCameraInfo">Shows the whole building; active only while the page is open.</param>
public sealed class OcBuildingInfo(VirtualCamera virtualCameraInfo) : Role<OcBuildingInfo, BuildingInfoComponent>
{
    private const int InfoPriority = 50;

    private GameConfig _gameConfig = null!;
    private CameraDirector _director = null!;
    private ICharactersController _characters = null!;
    private IAdController _adverts = null!;
    private Lazy<IUiBuildingAccentViewPresenter> _window = null!;

    /// <summary>Bots that wave until the page is closed.</summary>
    private readonly List<CharacterView> _waving = [];
    private IDisposable? _newcomers;

    /// <summary>Whether the page is open or waits for its turn.</summary>
    public bool IsShowInfo { get; private set; }

    public void Construct(
        GameConfig gameConfig, CameraDirector director, ICharactersController characters, IAdController adverts, Lazy<IUiBuildingAccentViewPresenter> window)
    {
        _gameConfig = gameConfig;
        _director = director;
        _characters = characters;
        _adverts = adverts;
        _window = window;
    }

    public bool HasInfo(int level) => _gameConfig.GetBuildingsTableData().HasBuildingInfo(Entity.Building.BuildingData.Id, level);

    /// <param name="close">Called once, when the page has closed or the building has disappeared.</param>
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
        virtualCameraInfo.Priority = InfoPriority;
        virtualCameraInfo.Object.IsActive = true;
        _characters.ShowPlayerMain(false);
        _adverts.BlockShowInterstitial(true);
        _newcomers = Object.Get<IBotCreator>()?.OnAddBot.Subscribe(Greet);
        _window.Value.Open(Entity, close);
    }

    /// <summary>Lets a bot wave at the player if it arrives while the page is open.</summary>
    private void Greet(CharacterView bot)
    {
        _waving.Add(bot);
        var direction = virtualCameraInfo.Transform.Position - bot.Transform.Position;
        bot.Transform.Yaw = float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z));
        _characters.ShowBotsWaving(true, bot);
    }

    private void End()
    {
        _window.Value.Close();
        _adverts.BlockShowInterstitial(false);
        _characters.ShowPlayerMain(true);
        virtualCameraInfo.Object.IsActive = false;
        _newcomers?.Dispose();
        foreach (var bot in _waving.Where(static bot => !bot.IsGone))
            _characters.ShowBotsWaving(false, bot);
        _waving.Clear();
        IsShowInfo = false;
    }
}

[Game(5)]
public sealed class BuildingInfoComponent : DataComponent<OcBuildingInfo>;
