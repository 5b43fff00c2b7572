using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Exists in the first scene and continues with the start scene.</summary>
public sealed class EventSystemKeeper : Component
{
    public void Construct(Levels levels) => levels.Load(SceneNames.Start);
}
