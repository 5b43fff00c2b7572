using Keepshore.Content;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Scripts;
using Keepshore.Engine.Storage;
using Keepshore.Game.Characters;
using Keepshore.Game.Debug.Scripts;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>A script that plays in the real window. It reached its end when no call has thrown and nothing was logged as an exception.</summary>
internal abstract class Scenario : IDisposable
{
    private readonly Options _options;
    private Session _session = null!;

    /// <param name="begin">How far the player has come before; none for what the folder has.</param>
    protected Scenario(Options options, PreparedGame? begin = null)
    {
        _options = options;
        Start(begin is null ? DateTime.UnixEpoch : GameStart.Prepare(begin, new DiskFileStore(Folders.OpenData(options))));
    }

    /// <summary>Does what a person would do.</summary>
    protected ScriptedPlayer Player { get; private set; } = null!;

    protected IServices Services => _session.Application.Services;

    protected ISceneController Scenes => Services.Get<ISceneController>();

    public abstract void Play();

    public void Dispose() => _session.Dispose();

    /// <summary>Whatever was logged as an exception ends the script.</summary>
    public void CheckLog()
    {
        if (_session.Loop.Log.ExceptionCount > 0)
            throw new ScriptException("There were exceptions");
    }

    /// <summary>Ends the script unless this holds.</summary>
    protected static void Check(bool holds, string fault)
    {
        if (!holds)
            throw new ScriptException(fault);
    }

    /// <summary>A picture of what stands on the screen now.</summary>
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

    /// <summary>Until a scene is on the screen and the player may act. There he takes the reward of each new level and reads each page by himself.</summary>
    protected void Arrive(string scene)
    {
        Player.WaitUntil(() => Scenes.GetLastLevelName == scene && !Services.Get<UiLoadingView>().IsLive && Player.Loop.Input.HasStick, $"play in {scene}");
        Reader.Follow(Services, Player.Loop.Tweens, seconds: 2);
    }

    /// <summary>Until the camera has shown what is new and follows the hero again.</summary>
    protected void WaitForView(float patience = 60) => Player.WaitUntil(() => Player.Loop.Director.IsIdle, "the view to come home", patience);

    /// <param name="date">A script plays faster or slower than a person, so its date follows its steps, also over a restart.</param>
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
