using Keepshore.Content;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Scripts;
using Keepshore.Engine.Storage;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Composition;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.UnderFire;

/// <summary>The real game without a window, on a manual clock.</summary>
public sealed class WindowlessGame : IDisposable
{
    private readonly Application _application;
    private readonly List<string> _faults = [];

    /// <param name="step">Runs instead of a bare step of the loop.</param>
    public WindowlessGame(IFileStore files, int seed = 1, Action? step = null)
    {
        Loop = new GameLoop(seed: seed);
        Loop.Log.Entries.Where(entry => entry.Kind == LogKind.Exception).Subscribe(entry => _faults.Add($"{entry.Text}\n{entry.Trace}"));
        var assets = new AssetStore();
        ContentShelf.AddTo(assets);
        _application = GameStart.Compose(Loop, assets, new PlatformFacts("0.1.0"), files, TableFolder.Shipped);
        Player = new ScriptedPlayer(Loop, CharactersHelper.MainPlayerTag, step ?? Loop.Step);
    }

    public GameLoop Loop { get; }

    public ScriptedPlayer Player { get; }

    /// <summary>What the log called an exception.</summary>
    public IReadOnlyList<string> Faults => _faults;

    public GameDataVo Save => _application.Project.Get<IGameDataLoadController>().CurrentGameData.GameDataVo;

    /// <summary>Seconds played at home, by which cooldowns are counted.</summary>
    public long PlayClock => _application.Services.Get<ITimerMainLevelController>().TimePassedSeconds;

    /// <summary>How many sentences wait for the player.</summary>
    public int NoticeCount => Loop.Scene.FindAll<UiNotificationOk>().Count;

    public ISceneController Scenes => _application.Services.Get<ISceneController>();

    public bool IsIn(string scene) => Scenes.GetLastLevelName == scene && Loop.Input.HasStick;

    public void ArriveHome() => Player.Until(() => IsIn(SceneNames.Home), "the home island");

    public void Fire<T>(T signal) => _application.Services.Get<SignalBus>().Fire(signal);

    /// <summary>The player turns to another window and back.</summary>
    public void LookAway()
    {
        _application.SetFocus(false);
        _application.SetFocus(true);
    }

    public void Dispose() => _application.Dispose();
}
