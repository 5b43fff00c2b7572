namespace Keepshore.Game.Characters.Soldiers;

/// <summary>
/// The places of a squad, in ranks that face +z, and the soldiers who hold them. When the formation moves, its soldiers follow their places.
/// </summary>
public sealed class SquadFormation : Component
{
    private const float Spacing = 1.25f;

    private readonly List<CharactersTargets> _places = [];
    private Link<AttackSquadFormation> _attack;

    /// <summary>The places from left to right, the front rank first.</summary>
    public IReadOnlyList<CharactersTargets> CharactersIndicators => _places;

    /// <summary>
    /// Returns the position of a place among the given number. The ranks are equally long, except for the last one, which may be shorter and is centred.
    /// </summary>
    public static Vector3 PlaceOf(int index, int count)
    {
        int ranks = count <= 3 ? 1 : count <= 8 ? 2 : 3;
        int width = Math.Max(1, (count + ranks - 1) / ranks);
        var (rank, file) = Math.DivRem(index, width);
        int inRank = Math.Min(width, count - rank * width);
        // Ranks are shifted sideways, so that each soldier can be seen.
        float aside = ranks == 1 ? 0 : rank % 2 == 0 ? -.2f : .2f;
        return new Vector3(file - (inRank - 1) / 2f + aside, 0, (ranks - 1) / 2f - rank) * Spacing;
    }

    /// <summary>Sets the number of places.</summary>
    public void SetMaxCountIndicators(int maxCount)
    {
        while (_places.Count < maxCount)
            _places.Add(new CharactersTargets(Object.Add(new SceneObject("Place"))));
        var former = TakeAll();
        for (int i = _places.Count - 1; i >= maxCount; i--)
        {
            _places[i].Indicator.Destroy();
            _places.RemoveAt(i);
        }
        for (int i = 0; i < maxCount; i++)
            _places[i].Indicator.Transform.LocalPosition = PlaceOf(i, maxCount);
        Assign(former);
    }

    /// <summary>Moves the whole squad.</summary>
    public void MoveTo(Vector3 place, Quaternion rotation)
    {
        Transform.Position = place;
        Transform.Rotation = rotation;
        // Getting a place again wakes soldiers who rest at home.
        Assign(TakeAll());
    }

    /// <summary>Gives a character a place. Those without a free place stand at the centre of the formation.</summary>
    public void SetIndicator(CharacterView character)
    {
        var all = TakeAll();
        all.Add(character);
        Assign(all);
    }

    /// <summary>Removes a character; those behind it move up.</summary>
    public void FreeIndicator(CharacterView character)
    {
        var all = TakeAll();
        all.Remove(character);
        Assign(all);
    }

    /// <summary>Returns the first free place, or null.</summary>
    public SceneObject? GetFreeIndicator() => _places.Find(static place => place.Character is null)?.Indicator;

    /// <summary>Empties all places. The soldiers keep their current destinations.</summary>
    public void Reset() => _places.ForEach(static place => place.Character = null);

    /// <summary>Returns the object that leads its soldiers into battle, and creates it on first use. It exists until the last of them has fallen.</summary>
    public AttackSquadFormation GetAttackSquadFormation()
    {
        if (_attack.Value is { } known)
            return known;
        var attack = AttackSquadFormation.Make(Scene, Transform);
        _attack = attack;
        return attack;
    }

    private List<CharacterView> TakeAll()
    {
        var all = new List<CharacterView>();
        foreach (var place in _places)
        {
            if (place.Character is { } character)
                all.Add(character);
            place.Character = null;
        }
        return all;
    }

    /// <summary>Fills the places in the order of the soldiers' kinds. Soldiers of one kind keep their order.</summary>
    private void Assign(List<CharacterView> characters)
    {
        foreach (var (i, character) in characters.OrderBy(static character => character.CharacterData.FormationSortOrder).Index())
        {
            if (i < _places.Count)
                _places[i].Character = character;
            character.SetSquadPlace(i < _places.Count ? _places[i].Indicator : Object);
        }
    }
}

/// <summary>One place of a squad.</summary>
public sealed class CharactersTargets(SceneObject indicator) : CharacterPlace(indicator);
