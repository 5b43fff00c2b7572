using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Stands in the first scene and leads on to the start of the game.</summary>
public sealed class EventSystemKeeper : Component
{
    public void Construct(Levels levels) => levels.Load(SceneNames.Start);
}
