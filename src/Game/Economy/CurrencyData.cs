using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Game.Shell.Sounds;

namespace Keepshore.Game.Economy;

/// <summary>One currency or good of the game. Definitions are shared: there is one object an id.</summary>
public sealed class CurrencyData
{
    public string Id = "";
    public int startValue;
    public Picture? icon;

    /// <summary>One piece of it, as it flies and lies.</summary>
    public Template<SceneObject>? model3d;
    public SoundFxData? soundGetCurrency;
    public SoundFxData? soundSpendCurrency;
    public int sortOrder;
    public bool isXp;
    public bool isBallistaXp;
    public bool isTicket;
    public bool isKey;
    public bool isImportant;
    public bool shouldHideInUI;
    public bool shouldPlayerStack;

    /// <summary>How many one piece stands for when a reward flies.</summary>
    public int itemFlyRate = 5;

    /// <summary>Pieces kept ready to fly; none when 0.</summary>
    public int poolCount;
    public int poolCreateAtStartCount;

    public bool HasXp => isXp || isBallistaXp;

    public string GetCaptionForLocalize => "currency_caption_" + Id;

    public override string ToString() => Id;
}
