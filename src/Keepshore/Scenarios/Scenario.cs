using Keepshore.Content;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Scripts;
using Keepshore.Engine.Storage;
using Keepshore.Engine.Timing;
using Keepshore.Game.Characters;
using Keepshore.Game.Debug.Scripts;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>Base of scripts that play in the real window. A script succeeds when no call throws and no exception is logged.</summary>
internal abstract class Scenario : IDisposable
{
    private readonly Options _options;
    private Session _session = null!;

    /// <param name="begin">Progress of the player at the start; null to continue with the save of the folder.</param>
    protected Scenario(Options options, PreparedGame? begin = null)
    {
        _options = options;
        Start(begin is null ? DateTime.UnixEpoch : GameStart.Prepare(begin, new DiskFileStore(Folders.OpenData(options))));
    }

    /// <summary>Plays with the same input as a person.</summary>
    protected ScriptedPlayer Player { get; private set; } = null!;

    protected IServices Services => _session.Application.Services;

    protected ISceneController Scenes => Services.Get<ISceneController>();

    public abstract void Play();

    public void Dispose() => _session.Dispose();

    /// <summary>Fails the script if an exception was logged.</summary>
    public void CheckLog()
    {
        if (_session.Loop.Log.ExceptionCount > 0)
            throw new ScriptException("Exceptions were logged");
    }

    /// <summary>Fails the script unless the condition holds.</summary>
    protected static void Check(bool holds, string fault)
    {
        if (!holds)
            throw new ScriptException(fault);
    }

    /// <summary>Takes a picture of the current screen.</summary>
    protected void Shot(string name)
    {
        _session.Window.Shots.Take(name);
        Player.Wait(.01f);
    }

    /// <summary>Closes the window and starts the program again with the same folder.</summary>
    protected void Restart()
    {
        CheckLog();
        _session.Dispose();
        Start(_session.Loop.Clock.UtcNow);
    }

    /// <summary>Waits until a scene is visible and the player can act. From then on rewards of new levels are taken and pages closed automatically.</summary>
    protected void Arrive(string scene)
    {
        Player.WaitUntil(() => Scenes.GetLastLevelName == scene && !Services.Get<UiLoadingView>().IsLive && Player.Loop.Input.HasStick, $"play in {scene}");
        Reader.Follow(Services, Player.Loop.Tweens, seconds: 2);
    }

    /// <summary>Waits until the camera has shown everything new and follows the hero again.</summary>
    protected void WaitForView(float timeout = 60) => Player.WaitUntil(() => Player.Loop.Director.IsIdle, "the view to come home", timeout);

    /// <param name="date">Date at the start. A script plays faster or slower than a person, so its date follows its steps, also over a restart.</param>
    private void Start(DateTime date)
    {
        var clock = new Clock();
        if (date > clock.UtcNow)
            clock.SkipDate(date - clock.UtcNow);
        _session = Session.Open(_options, clock) ?? throw new ScriptException("The folder is in use");
        Player = new ScriptedPlayer(_session.Loop, CharactersHelper.MainPlayerTag, DrawFrame);
    }

    private void DrawFrame()
    {
        if (_session.Window.IsClosed)
            throw new ScriptException("The window was closed");
        _session.Window.DrawFrame();
    }
}
