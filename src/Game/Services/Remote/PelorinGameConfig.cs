using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Keepshore.Game.Services.Remote;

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

    /// <summary>Members that publishers send to every game.</summary>
    private static readonly string[] Unused = ["some_param", "other_param", "string_param", "ui_outline_enabled"];

    [JsonExtensionData]
    private readonly Dictionary<string, JToken> _others = [];

    /// <summary>The members that are neither settings nor known to have no effect: tables, and what is misspelt.</summary>
    [JsonIgnore]
    public IEnumerable<string> Tables => _others.Keys.Except(Unused);

    /// <summary>Returns the JSON text of a table, which may be a text or the rows themselves; empty if it is missing.</summary>
    public string GetTable(string key) => _others.GetValueOrDefault(key) switch
    {
        { Type: JTokenType.String } text => (string)text!,
        JContainer rows => rows.ToString(Formatting.None),
        _ => "",
    };
}
