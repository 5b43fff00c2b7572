using Keepshore.Engine.Cameras;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;

namespace Keepshore.Content.Models.People;

/// <summary>Where the hero begins in a level, and the camera that follows him.</summary>
public static class Hero
{
    /// <summary>Only a mark: the hero of the skin that the player wears takes its place.</summary>
    public static SceneObject Make() => new("Hero", new CharacterView()) { Tag = Tags.Hero };

    public static SceneObject MakeCamera(SceneObject hero)
    {
        var camera = new VirtualCamera();
        camera.Follow(hero);
        return new SceneObject("Camera", camera);
    }
}
