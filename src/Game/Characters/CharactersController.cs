using Keepshore.Engine.Composition;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Ecs;
using Keepshore.Game.Shell;

namespace Keepshore.Game.Characters;

/// <inheritdoc cref="ICharactersController"/>
public sealed class CharactersController(GameContext context, IServices services) : ICharactersController, ISceneDataLoad
{
    private SceneLoadedDto _sceneData = new();

    public CharacterView? PlayerMain { get; private set; }

    public void SetSceneData(SceneLoadedDto sceneData) => _sceneData = sceneData;

    public void CreateCharacters()
    {
        foreach (var character in _sceneData.characters)
        {
            services.Inject(character);
            character.CreateEntity(context, services);
            if (character.IsMainPlayer)
                PlayerMain = character;
        }
    }

    public void ReapplyMainPlayerNavmeshPosition()
    {
        if (PlayerMain is { } hero)
            hero.Object.Get<Agent>()?.Warp(hero.Transform.Position);
    }
}
