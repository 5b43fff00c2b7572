using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Engine.Composition;

/// <summary>Which level runs, and which one is asked for. It changes between two steps.</summary>
public sealed class Levels
{
    /// <summary>Where the assets keep the levels, in their order.</summary>
    public const string Folder = "levels";

    private readonly Subject<string> _unloaded = new();
    private readonly Subject<string> _failed = new();
    private string? _requested;

    /// <summary>Empty before the first one.</summary>
    public string Active { get; internal set; } = "";

    /// <summary>The services and objects of a level are gone, and no other has begun.</summary>
    public Observable<string> Unloaded => _unloaded;

    /// <summary>A level did not start as it should; the log says why, and the player has to hear of it.</summary>
    public Observable<string> Failed => _failed;

    /// <summary>The latest request wins.</summary>
    public void Load(string name) => _requested = name;

    internal string? TakeRequest()
    {
        string? name = _requested;
        _requested = null;
        return name;
    }

    internal void TellUnloaded() => _unloaded.OnNext(Active);

    internal void TellFailed(string name) => _failed.OnNext(name);
}

/// <summary>A place where the game is played. It is kept among the assets, in the folder of all levels, under its name.</summary>
public interface ILevel
{
    /// <summary>A fresh tree of everything that stands there at first.</summary>
    SceneObject Make();
}
