using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;

namespace Keepshore.Content.Levels;

/// <summary>Empty: its services load the save and lead home.</summary>
public sealed class StartScene : ILevel
{
    public SceneObject Make() => new("Start");
}
