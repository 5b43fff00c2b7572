using Keepshore.Game.Characters;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Services.Utilities;

namespace Keepshore.Game.Goods.Trade;

/// <summary>Places where customers stand: one for each child of its object. In a queue, the first is the front.</summary>
public sealed class CharacterFormation : Component
{
    private readonly List<CharacterStockData> _items = [];
    private readonly List<CharacterView> _characters = [];
    private Link<CcSeller> _seller;

    public IReadOnlyList<CharacterStockData> Items => _items;

    /// <summary>Characters who hold a place, in the order in which they joined.</summary>
    public IReadOnlyList<CharacterView> Characters
    {
        get
        {
            _characters.RemoveAll(static character => character.IsGone);
            return _characters;
        }
    }

    /// <summary>The seller who serves this queue, if there is one.</summary>
    public CcSeller? Seller => _seller.Value;

    public void SetSeller(CcSeller? seller) => _seller = seller;

    public CharacterStockData? GetItemByCharacter(CharacterView character) => IndexOf(character) is >= 0 and var index ? _items[index] : null;

    /// <summary>
    /// Returns the character's place. A character without one gets the first that is free. Returns null when the queue has reached its maximum size.
    /// </summary>
    public CharacterStockData? Join(CharacterView character, int maximumQueueSize)
    {
        if (GetItemByCharacter(character) is { } held)
            return held;
        return GetFreeItem(maximumQueueSize) is { } free ? Take(free, character) : null;
    }

    /// <summary>Gives the character a random free place. Returns null when all are taken.</summary>
    public CharacterStockData? JoinAnywhere(CharacterView character, Random random)
    {
        var (chosen, count) = (default(CharacterStockData), 0);
        foreach (var item in _items)
        {
            if (item.Character is null && random.TakesNext(ref count))
                chosen = item;
        }
        return chosen is not null ? Take(chosen, character) : null;
    }

    /// <summary>Returns the first free place among the first <paramref name="maximumQueueSize"/> ones.</summary>
    public CharacterStockData? GetFreeItem(int maximumQueueSize)
    {
        for (int i = 0; i < Math.Min(maximumQueueSize, _items.Count); i++)
        {
            if (_items[i].Character is null)
                return _items[i];
        }
        return null;
    }

    /// <summary>Moves a character up by one place if that place is free.</summary>
    /// <param name="ahead">The place in front of the character after the move; null at the front.</param>
    /// <returns>The character's place, or null when it has none.</returns>
    public CharacterStockData? MoveUp(CharacterView character, out CharacterStockData? ahead)
    {
        int index = IndexOf(character);
        if (index > 0 && _items[index - 1].Character is null)
        {
            _items[index].Character = null;
            _items[--index].Character = character;
        }
        ahead = index > 0 ? _items[index - 1] : null;
        return index >= 0 ? _items[index] : null;
    }

    public void FreeItem(CharacterView character)
    {
        GetItemByCharacter(character)?.Character = null;
        _characters.Remove(character);
    }

    protected override void OnCreated()
    {
        foreach (var place in Object.Children)
            _items.Add(new CharacterStockData(place));
    }

    private CharacterStockData Take(CharacterStockData place, CharacterView character)
    {
        place.Character = character;
        _characters.Add(character);
        return place;
    }

    private int IndexOf(CharacterView character)
    {
        for (int i = 0; i < _items.Count; i++)
        {
            if (_items[i].Character == character)
                return i;
        }
        return -1;
    }
}

/// <summary>One place of a <see cref="CharacterFormation"/>. It has nothing to do with stocks of goods.</summary>
public sealed class CharacterStockData(SceneObject indicator) : CharacterPlace(indicator);
