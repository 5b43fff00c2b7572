namespace Keepshore.Game.Services.Scenes;

/// <summary>
/// Opens the start scene as soon as the first scene is loaded. Despite its name, it keeps nothing: input and canvases belong to the game loop, not to a
/// scene.
/// </summary>
public sealed class EventSystemKeeper : Component
{
    public void Construct(LevelSwitch levels) => levels.Load(SceneNames.Start);
}
