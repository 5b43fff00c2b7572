using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Loop;

/// <summary>A level whose first tree is built in the background, beginning at once, because the game starts there.</summary>
public sealed class PreparedLevel(ILevel level) : ILevel
{
    private Task<SceneObject>? _first = Task.Run(level.Make);

    public SceneObject Make()
    {
        var first = _first;
        _first = null;
        return first is null ? level.Make() : first.GetAwaiter().GetResult();
    }
}
