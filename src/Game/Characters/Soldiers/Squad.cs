namespace Keepshore.Game.Characters.Soldiers;

/// <summary>A camp on an island: raiders that were placed together and fight together.</summary>
public sealed class Squad : Component
{
    private readonly List<CharacterView> _startCharacters = [];

    public IReadOnlyList<CharacterView> StartCharacters => _startCharacters;

    /// <summary>Returns how many have fallen and can be brought back to life, and the first of them.</summary>
    public int CountFallen(out CharacterView? first)
    {
        (first, int count) = (null, 0);
        foreach (var character in _startCharacters)
        {
            if (character is not { IsGone: false, Object.IsActive: false })
                continue;
            first ??= character;
            count++;
        }
        return count;
    }

    protected override void OnCreated()
    {
        foreach (var character in Object.FindAll<CharacterView>(alsoInactive: true))
        {
            character.SetSquad(this);
            _startCharacters.Add(character);
        }
    }
}
