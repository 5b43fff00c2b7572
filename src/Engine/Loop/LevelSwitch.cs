using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Engine.Loop;

/// <summary>The active level and the requested one. Levels change between two steps.</summary>
public sealed class LevelSwitch
{
    /// <summary>Asset folder of the levels.</summary>
    public const string Folder = "levels";

    private readonly Subject<string> _unloaded = new();
    private readonly Subject<string> _failed = new();
    private string? _requested;

    /// <summary>Name of the active level; empty while there is none.</summary>
    public string Active { get; internal set; } = "";

    /// <summary>Emits the name of a level when its services and objects are gone, and before another level starts.</summary>
    public Observable<string> Unloaded => _unloaded;

    /// <summary>Emits the name of a requested level if the change logged an exception, even if the level is active now. The player has to be told.</summary>
    public Observable<string> Failed => _failed;

    /// <summary>Requests a level. Only the latest request counts.</summary>
    public void Load(string name) => _requested = name;

    internal string? TakeRequest()
    {
        string? name = _requested;
        _requested = null;
        return name;
    }

    internal void RaiseUnloaded() => _unloaded.OnNext(Active);

    internal void RaiseFailed(string name) => _failed.OnNext(name);
}

/// <summary>A place where the game is played. It is an asset in the folder of the levels, under its name.</summary>
public interface ILevel
{
    /// <summary>Returns a new tree of everything that stands there at the start.</summary>
    SceneObject Make();
}
