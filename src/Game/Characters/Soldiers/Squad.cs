using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Characters that were placed together and fight together.</summary>
public sealed class Squad : Component
{
    private readonly List<CharacterView> _startCharacters = [];

    public IReadOnlyList<CharacterView> StartCharacters => _startCharacters;

    /// <summary>Those who have fallen and can be called back to life.</summary>
    public IEnumerable<CharacterView> Fallen => _startCharacters.Where(static character => character is { IsGone: false, Object.IsActive: false });

    protected override void OnCreated()
    {
        foreach (var character in Object.FindAll<CharacterView>(alsoInactive: true))
        {
            character.SetSquad(this);
            _startCharacters.Add(character);
        }
    }
}
