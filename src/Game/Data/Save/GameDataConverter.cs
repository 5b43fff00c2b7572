using System.Text;
using Keepshore.Game.Data.Json;
using Keepshore.Game.Data.Records;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Save;

/// <summary>Converts the save document to bytes and back. Its file also holds a version and a checksum (see <see cref="VersionedBytes"/>).</summary>
public sealed class GameDataConverter
{
    // Anybody can edit the save, so it must not select the types to create, nor nest without a limit.
    private static readonly JsonSerializerSettings Settings = new()
    {
        TypeNameHandling = TypeNameHandling.None,
        DateParseHandling = DateParseHandling.None,
        DateTimeZoneHandling = DateTimeZoneHandling.RoundtripKind,
        // A null in the file leaves the initial value, so lists are never null.
        NullValueHandling = NullValueHandling.Ignore,
        MaxDepth = 32,
    };

    /// <summary>
    /// Converts an empty document in advance. The first conversion takes much longer than later ones, because the serializer has to examine all types.
    /// </summary>
    public void Prepare() => FromBytes(ToBytes(new GameDataVo()));

    public byte[] ToBytes(IToJson document) => Encoding.UTF8.GetBytes(document.ToJson());

    /// <summary>Reads a document. Throws if the bytes are no save with which the game can continue.</summary>
    public GameDataVo FromBytes(byte[] data)
    {
        var document = JsonConvert.DeserializeObject<GameDataVo>(Encoding.UTF8.GetString(data), Settings) ?? throw new FormatException("There is no document");
        // Parts may be missing, but it must be possible to write the document again.
        ToBytes(document);
        return document;
    }
}
