using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Keepshore.Game.Shell.Remote;

/// <summary>The publisher's settings for this game: a camera, switches that are on at 1, and tables that replace the shipped ones.</summary>
public sealed class PelorinGameConfig
{
    public int camera_preset = 2;
    public int rateus_enabled = 1;

    /// <summary>Has no effect, because the game has no such button.</summary>
    public int ballista_promo_button_enable = 1;
    public int gameMapEnable = 1;

    /// <summary>The arrow that shows what to build next in a game without missions.</summary>
    public int ui_hint_arrow_enable = 1;

    [JsonExtensionData]
    private readonly Dictionary<string, JToken> _others = [];

    /// <summary>Returns the JSON text of a table; empty if it is missing or no text.</summary>
    public string GetTable(string key) => _others.TryGetValue(key, out var value) && value.Type == JTokenType.String ? (string)value! : "";
}
