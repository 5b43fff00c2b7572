using Keepshore.Engine.Cameras;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;

namespace Keepshore.Content.Models.People;

/// <summary>The player's own figure with the camera that follows it.</summary>
public static class Hero
{
    public static SceneObject Make()
    {
        var hero = Townsfolk.Keeper.Make();
        hero.Tag = Tags.Hero;
        hero.Require<Agent>().Priority = 0;
        hero.Add(new CharacterView());
        hero.Add(new HeroWalk());
        return hero;
    }

    public static SceneObject MakeCamera(SceneObject hero)
    {
        var camera = new VirtualCamera();
        camera.Follow(hero);
        return new SceneObject("Camera", camera);
    }
}
