using Keepshore.Content;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Platform;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Playtest.Harness;

/// <summary>The real game without a window, on a manual clock.</summary>
public sealed class WindowlessGame : IPlayedSession
{
    private readonly List<string> _faults = [];

    /// <param name="step">Runs instead of a plain step of the loop.</param>
    /// <param name="content">Changes or extends the content before the game is composed.</param>
    /// <param name="version">Version of the program; null for the present one, whose saves need no migration.</param>
    /// <param name="experiment">What a designer tries out.</param>
    /// <param name="more">Installers of the project that run after the game's own.</param>
    public WindowlessGame(
        IFileStore files, int seed = 1, Action? step = null, Action<AssetStore>? content = null, string? version = null, bool isDebug = false,
        Experiment? experiment = null, params IInstaller[] more)
    {
        Loop = new GameLoop(seed: seed);
        Loop.Log.Entries.Where(entry => entry.Kind == LogKind.Exception).Subscribe(entry => _faults.Add(entry.Trace));
        var facts = new PlatformFacts(version ?? PresentVersion) { Experiment = experiment ?? new Experiment() };
        Application = GameStart.Compose(Loop, new PreparedContent(), facts, files, isDebug, content, more);
        Player = new ScriptedPlayer(Loop, CharactersHelper.MainPlayerTag, step ?? Loop.Step);
    }

    public static string PresentVersion => typeof(WindowlessGame).Assembly.GetName().Version!.ToString(3);

    public GameLoop Loop { get; }
    public Application Application { get; }
    public ScriptedPlayer Player { get; }

    /// <summary>All logged exceptions.</summary>
    public IReadOnlyList<string> Faults => _faults;

    public GameDataVo Save => Application.Project.Get<IGameDataLoadController>().CurrentGameData!.Value.GameDataVo;

    /// <summary>Seconds played at home, which cooldowns use.</summary>
    public long PlayClock => Application.Services.Get<ITimerMainLevelController>().TimePassedSeconds;

    /// <summary>The texts of all visible notices.</summary>
    public IEnumerable<string> Notices => Loop.Scene.FindAll<UiNotificationOk>().Select(window => window.textDescription.Text);

    public ISceneController Scenes => Application.Services.Get<ISceneController>();

    public bool IsIn(string scene) => Scenes.GetLastLevelName == scene && Loop.Input.HasStick;

    public void ArriveHome() => Player.WaitUntil(() => IsIn(SceneNames.Home), "the home island");

    public void Fire<T>(T signal) => Application.Services.Get<SignalBus>().Fire(signal);

    /// <summary>Switches to another window and back.</summary>
    public void LookAway()
    {
        Application.SetFocus(false);
        Application.SetFocus(true);
    }

    int IPlayedSession.TextureCount => 0;

    bool IPlayedSession.DrawFrame()
    {
        Loop.Step();
        return true;
    }

    void IPlayedSession.TakePicture(string name)
    {
    }

    public void Dispose() => Application.Dispose();
}
