using System.Text;
using System.Text.RegularExpressions;
using Keepshore.Game.Data.Save;

namespace Keepshore.UnderFire;

/// <summary>Damages files: cuts them off, empties or edits them, overwrites bytes, or replaces them with other files.</summary>
public static partial class Damage
{
    public const int Kinds = 10;

    /// <param name="kind">Any number; consecutive ones cause different kinds of damage.</param>
    public static byte[] Do(byte[] undamaged, int kind, Random random)
    {
        switch (kind % Kinds)
        {
            case 0:
                return undamaged[..random.Next(undamaged.Length)];
            case 1:
                return [];
            case 2:
                return ToSave("null");
            case 3:
                return ToSave(new string('[', 100_000));
            case 4:
                return ToSave($"{{\"PlayerLevel\":{new string('9', random.Next(10, 500))}}}");
            case 5:
                return ToSave("{\"LevelVo\":null}");
            case 6:
                return ToSave("[{\"some\":\"other file\"}]");
            case 7:
                return ToSave(random.Next(2) == 0 ? "{\"MarketOrders\":null}" : "{\"Offers\":[null]}");
            case 8:
                return Edit(undamaged, random);
            default:
                byte[] changed = [.. undamaged];
                for (int i = random.Next(1, 40); i > 0; i--)
                    changed[random.Next(changed.Length)] = (byte)random.Next(256);
                return changed;
        }
    }

    /// <summary>
    /// Makes some numbers negative and others as large as possible, and moves half of the dates to the last possible day. The result is valid JSON.
    /// </summary>
    private static byte[] Edit(byte[] undamaged, Random random)
    {
        // Settings are plain JSON. A save also has a version and a checksum.
        if (undamaged is [(byte)'{', ..])
            return Encoding.UTF8.GetBytes(ChangeValues(undamaged));
        return ToSave(ChangeValues(VersionedBytes.ConvertFromBytes(undamaged)!.Data));

        string ChangeValues(byte[] json)
        {
            string changed = Number().Replace(Encoding.UTF8.GetString(json),
                number => random.Next(4) switch { 0 => $"-{number}", 1 => $"{int.MaxValue}", _ => number.Value });
            return Date().Replace(changed, date => random.Next(2) == 0 ? "9999-12-31T23:59:59Z" : date.Value);
        }
    }

    [GeneratedRegex("""(?<=: ?"?)[1-9]\d*(?=[,"}\r\n])""")]
    private static partial Regex Number();

    [GeneratedRegex(@"\d{4}-\d\d-\d\dT[^""]+")]
    private static partial Regex Date();

    private static byte[] ToSave(string json) => VersionedBytes.ConvertToBytes(new VersionedBytes(new Version(0, 1, 0), Encoding.UTF8.GetBytes(json)));
}
