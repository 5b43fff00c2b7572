using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Data.Config;

/// <remarks>Provides the templates from which characters are created. Each skin of the hero has its own; they share one character data.</remarks>
public sealed partial class GameConfig
{
    /// <summary>Asset folder of the characters' templates.</summary>
    public const string CharacterTemplates = "Templates/Characters";

    private readonly Dictionary<string, Template<CharacterView>> _charactersMainTemplates = [];
    private Dictionary<string, Template<CharacterView>>? _charactersTemplates;

    /// <summary>Template of the hero in the default skin.</summary>
    public Template<CharacterView>? playerMainCharacterViewDefault
    {
        get
        {
            InitCharactersTemplates();
            return _charactersMainTemplates.Values.FirstOrDefault();
        }
    }

    public Template<CharacterView>? GetCharactersTemplateById(string id)
    {
        InitCharactersTemplates();
        return _charactersTemplates.GetValueOrDefault(id);
    }

    public Template<CharacterView>? GetCharacterMainTemplateByName(string name)
    {
        InitCharactersTemplates();
        return _charactersMainTemplates.GetValueOrDefault(name);
    }

    /// <summary>Makes an object visible only to the cameras that take pictures for windows.</summary>
    public void SetLayerForFor3dView(SceneObject root) => root.SetTreeLayer(Layers.Preview);

    [MemberNotNull(nameof(_charactersTemplates))]
    private void InitCharactersTemplates()
    {
        if (_charactersTemplates is not null)
            return;
        _charactersTemplates = [];
        foreach (var template in _assets.LoadAll<Template<CharacterView>>(CharacterTemplates))
        {
            var character = template.Prototype;
            if (!character.HasCharacterData)
                continue;
            if (character.IsMainPlayer)
                _charactersMainTemplates.Add(template.Name, template);
            if (!_charactersTemplates.TryAdd(character.CharacterDataId, template) && !character.IsMainPlayer)
                _log.Error($"[GameConfig] {template.Name} uses {character.CharacterDataId}, which already has a template");
        }
    }
}
