using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Workers;

namespace Keepshore.Game.Economy.Piles;

/// <summary>A queue of customers. The first place is the front.</summary>
public sealed class CharacterFormation : StockFormationBase
{
    private readonly List<CharacterStockData> _items = [];
    private readonly List<CharacterView> _characters = [];
    private Link<CcSeller> _seller;

    public IReadOnlyList<CharacterStockData> Items => _items;

    /// <summary>Those who hold a place, in the order in which they joined.</summary>
    public IReadOnlyList<CharacterView> Characters
    {
        get
        {
            _characters.RemoveAll(static character => character.IsGone);
            return _characters;
        }
    }

    /// <summary>Who serves here, if anybody does.</summary>
    public CcSeller? Seller => _seller.Value;

    public void SetSeller(CcSeller? seller) => _seller = seller;

    public CharacterStockData? GetItemByCharacter(CharacterView character) => _items.Find(item => item.Character == character);

    /// <summary>The place that he has or gets now; none when the queue is as long as it may be.</summary>
    public CharacterStockData? Join(CharacterView character, int maximumQueueSize)
    {
        if (GetItemByCharacter(character) is { } held)
            return held;
        var free = _items.Take(maximumQueueSize).FirstOrDefault(static item => item.Character is null);
        if (free is null)
            return null;
        free.Character = character;
        _characters.Add(character);
        return free;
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
}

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
