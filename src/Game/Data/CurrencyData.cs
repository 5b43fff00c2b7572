using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Data;

/// <summary>Definition of a currency or good. Definitions are shared: there is one object per id.</summary>
public sealed class CurrencyData
{
    /// <summary>Asset folder of all definitions.</summary>
    public const string Folder = "Game/Currency";

    public string Id = "";
    public int startValue;
    public Picture? icon;

    /// <summary>Replaces the icon in the part of the purse that is always visible.</summary>
    public Picture? iconBg;

    /// <summary>Model of one piece.</summary>
    public Template<SceneObject>? model3d;
    public LootData lootData = new();
    public SoundFxData? soundGetCurrency;
    public SoundFxData? soundSpendCurrency;

    /// <summary>Sort order among the contents of a gift, the lowest first.</summary>
    public int sortOrder;

    /// <summary>Sort order in lists for testers, the highest first.</summary>
    public int sortOrderForDebug;
    public bool isXp;
    public bool isBallistaXp;
    public bool isTicket;
    public bool isKey;

    /// <summary>Whether the panel of the purse always shows the currency. Others appear once the player has some.</summary>
    public bool isImportant;
    public bool shouldHideInUI;

    /// <summary>Whether it is carried on the back instead of going into the purse.</summary>
    public bool shouldPlayerStack;

    /// <summary>Units that each piece of a reward carries on its way into the purse.</summary>
    public int itemFlyRate = 5;

    /// <summary>Whether the currency is converted into another one, at the rate below, when it enters the purse.</summary>
    public bool convertOnPickup;
    public CurrencyData? convertToCurrency;
    public float conversionRate;

    /// <summary>Half of the maximum number of idle pieces that are kept for reuse; none when 0.</summary>
    public int poolCount;
    public int poolCreateAtStartCount;

    /// <summary>Whether the currency is experience, of the player or of the ballista.</summary>
    public bool HasXp => isXp || isBallistaXp;

    public string GetCaptionForLocalize => "currency_caption_" + Id;

    public override string ToString() => Id;
}
