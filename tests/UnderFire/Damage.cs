using System.Text;
using System.Text.RegularExpressions;
using Keepshore.Game.Data.Save;

namespace Keepshore.UnderFire;

/// <summary>What can befall a file: it is cut off, emptied, edited, full of flipped bytes, or somebody else's.</summary>
public static partial class Damage
{
    public const int Kinds = 10;

    /// <param name="way">Any number; the kinds take turns.</param>
    public static byte[] Do(byte[] whole, int way, Random random)
    {
        switch (way % Kinds)
        {
            case 0:
                return whole[..random.Next(whole.Length)];
            case 1:
                return [];
            case 2:
                return Text("null");
            case 3:
                return Text(new string('[', 100_000));
            case 4:
                return Text($"{{\"PlayerLevel\":{new string('9', random.Next(10, 500))}}}");
            case 5:
                return Text("{\"LevelVo\":null}");
            case 6:
                return Text("[{\"some\":\"other file\"}]");
            case 7:
                return Text(random.Next(2) == 0 ? "{\"MarketOrders\":null}" : "{\"Offers\":[null]}");
            case 8:
                return Edit(whole, random);
            default:
                byte[] flipped = [.. whole];
                for (int i = random.Next(1, 40); i > 0; i--)
                    flipped[random.Next(flipped.Length)] = (byte)random.Next(256);
                return flipped;
        }
    }

    /// <summary>Turns some of its numbers negative, and makes others as large as they can be. All else stays, so the file still reads.</summary>
    private static byte[] Edit(byte[] whole, Random random)
    {
        // Settings are nothing but text, a save has a version and a checksum round it.
        if (whole is [(byte)'{', ..])
            return Encoding.UTF8.GetBytes(Turn(whole));
        return Text(Turn(VersionedBytes.ConvertFromBytes(whole)!.Data));

        string Turn(byte[] text) => Number().Replace(Encoding.UTF8.GetString(text), number => random.Next(4) switch { 0 => $"-{number}", 1 => $"{int.MaxValue}", _ => number.Value });
    }

    [GeneratedRegex("""(?<=: ?"?)[1-9]\d*(?=[,"}\r\n])""")]
    private static partial Regex Number();

    private static byte[] Text(string json) => VersionedBytes.ConvertToBytes(new VersionedBytes(new Version(0, 1, 0), Encoding.UTF8.GetBytes(json)));
}
