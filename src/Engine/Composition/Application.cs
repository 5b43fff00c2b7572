using Keepshore.Engine.Assets;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>The running game: its project container, the one level that stands in it, and how levels change.</summary>
public sealed class Application : IStepped, IDisposable
{
    private readonly Scene _scene;
    private readonly Clock _clock;
    private readonly Log _log;
    private readonly AssetStore _assets;
    private readonly Levels _levels = new();
    private readonly WindowState _window = new();
    private readonly Container _project;
    private Container? _level;

    /// <param name="installers">Those of the project, in order. The levels' own are services that these bind.</param>
    public Application(GameLoop loop, AssetStore assets, params ReadOnlySpan<IInstaller> installers)
    {
        _scene = loop.Scene;
        _clock = loop.Clock;
        _log = loop.Log;
        _assets = assets;
        _project = new Container(_scene, _log, [new EngineInstaller(loop, assets, _levels, _window), .. installers]);
        _scene.Injector = _project;
        _project.MakeServices();
        _project.Initialize();
        loop.Services = this;
    }

    /// <summary>Those of the level, or of the project while there is none.</summary>
    public IServices Services => _level ?? _project;

    /// <summary>Those that last for the run.</summary>
    public IServices Project => _project;

    public void ChangeLevel()
    {
        if (_levels.TakeRequest() is not { } name)
            return;
        int faults = _log.ExceptionCount;
        // A level that cannot be built leaves the player where he is.
        if (Build(name) is { } tree)
        {
            // What is still in the air settles while the save can take it.
            _scene.Level.Clear();
            WritePending();
            Leave();
            Enter(name, tree);
        }
        if (_log.ExceptionCount != faults)
            _levels.TellFailed(name);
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

    /// <summary>The window tells whether the player looks at it.</summary>
    public void SetFocus(bool hasFocus)
    {
        _window.SetFocus(hasFocus);
        if (!hasFocus)
            WritePending();
    }

    /// <summary>Tells everybody, writes what is pending and ends it all.</summary>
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
            var level = _assets.Load<ILevel>($"{Levels.Folder}/{name}");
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
        // The last words of the level may have set something off again, and time may stand still.
        _scene.Level.Clear();
        if (_clock.Scale == 0)
            _clock.Scale = 1;
        if (_levels.Active != "")
            _levels.TellUnloaded();
        _levels.Active = "";
    }

    private void Enter(string name, SceneObject tree)
    {
        _levels.Active = name;
        // What stands in a level from the first waits until the services are ready for it.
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
            // Nobody can play where services are missing.
            _log.Exception(name, e);
            Leave();
            return;
        }
        _level.Initialize();
        _scene.InjectAll();
    }
}
