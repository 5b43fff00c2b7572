using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Storage;
using Keepshore.Engine.Timing;
using Keepshore.Game.Characters;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios;

/// <summary>Base of scripts that play the whole program. A script succeeds when no call throws and no exception is logged.</summary>
/// <param name="stage">Stage to prepare in a folder without a save; null to continue the save of the folder, or to begin a new game.</param>
/// <param name="isDebug">Whether the program has its debug tools.</param>
public abstract class Scenario(PreparedGame? stage = null, bool isDebug = false)
{
    private IPlayedProgram _program = null!;
    private IPlayedSession _session = null!;

    /// <summary>Whether each frame is drawn, even with --fast.</summary>
    public virtual bool NeedsEveryFrame => false;

    /// <summary>Plays with the same input as a person.</summary>
    protected ScriptedPlayer Player { get; private set; } = null!;

    protected IServices Services => _session.Application.Services;
    protected int TextureCount => _session.TextureCount;
    protected ISceneController Scenes => Services.Get<ISceneController>();

    /// <exception cref="ScriptException">The scenario failed.</exception>
    public void Run(IPlayedProgram program)
    {
        _program = program;
        Start(Prepare(program.OpenSaves(isDebug)));
        try
        {
            Play();
        }
        finally
        {
            _session.Dispose();
        }
        CheckLog();
    }

    protected abstract void Play();

    /// <summary>Prepares the folder, and returns the earliest date at which the game may continue.</summary>
    protected virtual DateTime Prepare(IFileStore saves) => stage?.Save(saves) ?? DateTime.UnixEpoch;

    /// <summary>Fails the script unless the condition holds.</summary>
    protected static void Check(bool holds, string fault)
    {
        if (!holds)
            throw new ScriptException(fault);
    }

    /// <summary>Takes a picture of the next frame.</summary>
    protected void Shot(string name)
    {
        _session.TakePicture(name);
        Player.Wait(.01f);
    }

    /// <summary>Ends the program and starts it again with the same folder.</summary>
    protected void Restart()
    {
        _session.Dispose();
        CheckLog();
        Start(_session.Loop.Clock.UtcNow);
    }

    /// <summary>
    /// Waits until a scene is visible and the player can act. From then on, <see cref="Reader"/> takes the rewards of new levels and closes windows that
    /// open by themselves.
    /// </summary>
    protected void Arrive(string scene)
    {
        Player.WaitUntil(() => Scenes.GetLastLevelName == scene && !Services.Get<UiLoadingView>().IsLive && Player.Loop.Input.HasStick, $"play in {scene}");
        Reader.Follow(Services, Player.Loop.Tweens, seconds: 2);
    }

    /// <summary>Opens the first island directly, without the pier and the map.</summary>
    protected void GoAbroad()
    {
        Scenes.LoadTravelLevel(0);
        Player.WaitUntil(() => Scenes.IsTravelLevel, "an island");
        Arrive(Scenes.GetLastLevelName);
    }

    protected void Close(UiWindowView window) => Close(window, window.buttonClose);

    /// <summary>Presses a button once, which must close the window.</summary>
    protected void Close(UiView window, Button button)
    {
        Player.Press(button.Object);
        Player.WaitUntil(() => !window.IsShow(), $"{window.Object.Name} to close");
    }

    /// <summary>Waits until the camera has shown everything new and follows the hero again.</summary>
    protected void WaitForView(float timeout = 60) => Player.WaitUntil(() => Player.Loop.Director.IsIdle, "the camera to return", timeout);

    /// <param name="date">Earliest date at the start.</param>
    private void Start(DateTime date)
    {
        // A script plays faster or slower than a person, so its date follows the steps and not the system's clock.
        var clock = new Clock();
        if (date > clock.UtcNow)
            clock.SkipDate(date - clock.UtcNow);
        _session = _program.Start(clock, isDebug) ?? throw new ScriptException("The folder is in use");
        Player = new ScriptedPlayer(_session.Loop, CharactersHelper.MainPlayerTag, DrawFrame);
    }

    private void DrawFrame()
    {
        if (!_session.DrawFrame())
            throw new ScriptException("The window was closed");
    }

    private void CheckLog()
    {
        if (_session.Loop.Log.ExceptionCount > 0)
            throw new ScriptException("Exceptions were logged");
    }
}
