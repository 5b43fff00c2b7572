using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Economy.Formations;

/// <summary>A queue of customers. The first place is the front.</summary>
public sealed class CharacterFormation : StockFormationBase
{
    private readonly List<CharacterStockData> _items = [];
    private readonly List<CharacterView> _characters = [];
    private Link<CcSeller> _seller;

    public IReadOnlyList<CharacterStockData> Items => _items;

    /// <summary>Those who hold a place, in the order in which they joined.</summary>
    public IReadOnlyList<CharacterView> Characters => _characters;

    /// <summary>Who serves here, if anybody does.</summary>
    public CcSeller? Seller => _seller.Value;

    public void SetSeller(CcSeller? seller) => _seller = seller;

    public CharacterStockData? GetFreeItem() => _items.Find(static item => item.Character is null);

    public CharacterStockData? GetItemByCharacter(CharacterView character) => _items.Find(item => item.Character == character);

    public void Add(CharacterView character, CharacterStockData item)
    {
        item.Character = character;
        _characters.Add(character);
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
