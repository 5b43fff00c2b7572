using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Shell.Sounds;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>One currency or good of the game. Definitions are shared: there is one object an id.</summary>
public sealed class CurrencyData
{
    /// <summary>Where the assets keep all of them.</summary>
    public const string Folder = "Game/Currency";

    public string Id = "";
    public int startValue;
    public Picture? icon;

    /// <summary>Stands in for the icon where the purse shows what is always seen.</summary>
    public Picture? iconBg;

    /// <summary>One piece of it, as it flies and lies.</summary>
    public Template<SceneObject>? model3d;
    public LootData lootData = new();
    public SoundFxData? soundGetCurrency;
    public SoundFxData? soundSpendCurrency;
    public int sortOrder;

    /// <summary>The highest comes first where testers choose one.</summary>
    public int sortOrderForDebug;
    public bool isXp;
    public bool isBallistaXp;
    public bool isTicket;
    public bool isKey;
    public bool isImportant;
    public bool shouldHideInUI;
    public bool shouldPlayerStack;

    /// <summary>What comes into the purse becomes another currency at this rate.</summary>
    public bool convertOnPickup;
    public CurrencyData? convertToCurrency;
    public float conversionRate;

    /// <summary>Pieces kept ready to fly; none when 0.</summary>
    public int poolCount;
    public int poolCreateAtStartCount;

    public bool HasXp => isXp || isBallistaXp;

    public string GetCaptionForLocalize => "currency_caption_" + Id;

    public override string ToString() => Id;
}
