using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Economy.Formations;

/// <summary>One place of a queue and who stands there.</summary>
public sealed class CharacterStockData(SceneObject indicator)
{
    private Link<CharacterView> _character;

    public SceneObject Indicator => indicator;

    /// <summary>Nobody once he is gone.</summary>
    public CharacterView? Character
    {
        get => _character.Value;
        set => _character = value;
    }
}
