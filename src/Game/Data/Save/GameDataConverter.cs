using System.Text;
using Keepshore.Game.Data.Json;
using Keepshore.Game.Data.Records;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Save;

/// <summary>Between the document and the bytes in its file.</summary>
public sealed class GameDataConverter
{
    // The save can be edited by anybody: it never decides which types are made, nor how deep we follow it.
    private static readonly JsonSerializerSettings Settings = new()
    {
        TypeNameHandling = TypeNameHandling.None,
        DateParseHandling = DateParseHandling.None,
        DateTimeZoneHandling = DateTimeZoneHandling.RoundtripKind,
        MaxDepth = 32,
    };

    public byte[] ToBytes(IToJson document) => Encoding.UTF8.GetBytes(document.ToJson());

    /// <summary>Throws when the bytes are no document with which a game could go on.</summary>
    public GameDataVo FromBytes(byte[] data)
    {
        var document = JsonConvert.DeserializeObject<GameDataVo>(Encoding.UTF8.GetString(data), Settings) ?? throw new FormatException("There is no document");
        // Parts may be missing, but all must be fit to be written again.
        ToBytes(document);
        return document;
    }
}
