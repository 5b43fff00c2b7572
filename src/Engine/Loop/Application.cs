using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Loop;

/// <summary>The running game: the project's container, the active level with its own, and the change of levels.</summary>
public sealed class Application : IStepped, IDisposable
{
    private readonly Scene _scene;
    private readonly Clock _clock;
    private readonly Log _log;
    private readonly AssetStore _assets;
    private readonly LevelSwitch _levels = new();
    private readonly WindowState _window = new();
    private readonly Container _project;
    private Container? _level;

    /// <param name="installers">The installers of the project, in order. They also bind the installers of the levels.</param>
    public Application(GameLoop loop, AssetStore assets, params ReadOnlySpan<IInstaller> installers)
    {
        _scene = loop.Scene;
        _clock = loop.Clock;
        _log = loop.Log;
        _assets = assets;
        _log.HearStreams();
        _project = new Container(_scene, _log, [new EngineInstaller(loop, assets, _levels, _window), .. installers]);
        _scene.Injector = _project;
        _project.MakeServices();
        _project.Initialize();
        loop.Services = this;
    }

    /// <summary>The services of the level, or those of the project while there is no level.</summary>
    public IServices Services => _level ?? _project;

    /// <summary>The services that last for the whole run.</summary>
    public IServices Project => _project;

    public void ChangeLevel()
    {
        if (_levels.TakeRequest() is not { } name)
            return;
        int faults = _log.ExceptionCount;
        // If the level cannot be built, the player stays where he is.
        if (Build(name) is { } tree)
        {
            // This ends the flights. They book what they still owe the player, which has to happen before the save is written.
            _scene.Level.Clear();
            WritePending();
            Leave();
            Enter(name, tree);
        }
        if (_log.ExceptionCount != faults)
            _levels.RaiseFailed(name);
    }

    public void FixedTick()
    {
        _project.FixedTick();
        _level?.FixedTick();
    }

    public void Tick()
    {
        _project.Tick();
        _level?.Tick();
    }

    public void LateTick()
    {
        _project.LateTick();
        _level?.LateTick();
    }

    /// <summary>Called by the window when it gains or loses the focus.</summary>
    public void SetFocus(bool hasFocus)
    {
        _window.SetFocus(hasFocus);
        if (!hasFocus)
            WritePending();
    }

    /// <summary>Raises <see cref="WindowState.Closing"/>, writes what is pending and disposes all services.</summary>
    public void Dispose()
    {
        _window.Close();
        _scene.Level.Clear();
        WritePending();
        _level?.Dispose();
        _project.Dispose();
        _scene.Unload(alsoLasting: true);
    }

    private void WritePending()
    {
        _level?.WritePending();
        _project.WritePending();
    }

    private SceneObject? Build(string name)
    {
        try
        {
            var level = _assets.Load<ILevel>($"{LevelSwitch.Folder}/{name}");
            return level is null ? throw new InvalidOperationException("There is no such level") : level.Make();
        }
        catch (Exception e)
        {
            _log.Exception(name, e);
            return null;
        }
    }

    private void Leave()
    {
        _level?.Dispose();
        _level = null;
        _scene.Injector = _project;
        _scene.Unload();
        // The end of the level may have started something again, and left time stopped.
        _scene.Level.Clear();
        if (_clock.Scale == 0)
            _clock.Scale = 1;
        if (_levels.Active != "")
            _levels.RaiseUnloaded();
        _levels.Active = "";
    }

    private void Enter(string name, SceneObject tree)
    {
        _levels.Active = name;
        // The objects of the level get their services only after those are initialized.
        _scene.Injector = null;
        _scene.Add(tree);
        try
        {
            _level = new Container(_scene, _log, _project.Get<IReadOnlyList<IInstaller>>(), _project);
            _scene.Injector = _level;
            _level.MakeServices();
        }
        catch (Exception e)
        {
            // A level without all its services cannot be played.
            _log.Exception(name, e);
            Leave();
            return;
        }
        _level.Initialize();
        _scene.InjectAll();
    }
}
