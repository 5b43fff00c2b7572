using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Characters;

/// <summary>The templates from which characters are created. Each skin of the hero has its own; they share one character data.</summary>
public sealed class CharacterTemplates
{
    /// <summary>The asset folder of all templates.</summary>
    public const string Folder = "Templates/Characters";

    private readonly Dictionary<string, Template<CharacterView>> _byId = [];
    private readonly Dictionary<string, Template<CharacterView>> _heroesByName = [];

    internal CharacterTemplates(GameConfig config)
    {
        foreach (var template in config.Assets.LoadAll<Template<CharacterView>>(Folder))
        {
            var character = template.Prototype;
            if (!character.HasCharacterData)
                continue;
            if (character.IsMainPlayer)
                _heroesByName.Add(template.Name, template);
            if (!_byId.TryAdd(character.CharacterDataId, template) && !character.IsMainPlayer)
                config.Log.Error($"[GameConfig] {template.Name} uses {character.CharacterDataId}, which already has a template");
        }
    }

    internal Template<CharacterView>? Default => _heroesByName.Values.FirstOrDefault();

    internal Template<CharacterView>? ById(string id) => _byId.GetValueOrDefault(id);

    internal Template<CharacterView>? HeroByName(string name) => _heroesByName.GetValueOrDefault(name);
}

/// <summary>Finds the templates of characters.</summary>
public static class CharacterTemplatesExtensions
{
    extension(GameConfig config)
    {
        /// <summary>Template of the hero in the default skin.</summary>
        public Template<CharacterView>? playerMainCharacterViewDefault => config.CharacterTemplates.Default;

        private CharacterTemplates CharacterTemplates => config.Once(static config => new CharacterTemplates(config));

        public Template<CharacterView>? GetCharactersTemplateById(string id) => config.CharacterTemplates.ById(id);

        public Template<CharacterView>? GetCharacterMainTemplateByName(string name) => config.CharacterTemplates.HeroByName(name);
    }
}
