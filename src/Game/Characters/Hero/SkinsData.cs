using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Characters.Hero;

/// <summary>The looks of the hero.</summary>
public sealed class SkinsData : DataContainerBase
{
    [PageName("SkinsData"), RemoteKey("skins_data")]
    public List<SkinsScheme> TableData = [];
}

/// <summary>A look of the hero, and how it is won.</summary>
public sealed class SkinsScheme
{
    public string SkinID = "";
    public string Name = "", Description = "", LockedDescription = "";
    public string Icon = "";

    /// <summary>The hero's template that wears it.</summary>
    public string Model = "";

    /// <summary>Adverts to be seen for it; 0 when they do not give it.</summary>
    public int UnlockRW;
    public string UnlockCurrency = "";
    public int UnlockCurrencyValue;
}

/// <summary>An owned skin; the flag tells that the player has seen it. Its key is spelled as in all saves.</summary>
public sealed class SkinDataVo : IToJsonWithOutObject
{
    public string? Id;
    public bool HasAplly;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Id.ToJson(nameof(Id), writer);
        HasAplly.ToJson(nameof(HasAplly), writer);
    }
}
