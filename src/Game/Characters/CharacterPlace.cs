namespace Keepshore.Game.Characters;

/// <summary>A place in a formation or a queue, and the character who holds it.</summary>
public abstract class CharacterPlace(SceneObject indicator)
{
    private Link<CharacterView> _character;

    /// <summary>The object that marks where the character stands.</summary>
    public SceneObject Indicator => indicator;

    /// <summary>The character in this place; null when there is none or it is gone.</summary>
    public CharacterView? Character
    {
        get => _character.Value;
        set => _character = value;
    }
}
