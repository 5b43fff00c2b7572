using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Opens the start scene as soon as the first scene is loaded.</summary>
public sealed class EventSystemKeeper : Component
{
    public void Construct(Levels levels) => levels.Load(SceneNames.Start);
}
