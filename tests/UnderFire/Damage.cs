using System.Text;
using System.Text.RegularExpressions;
using Keepshore.Game.Data.Save;

namespace Keepshore.UnderFire;

/// <summary>Damages files: cuts them off, empties or edits them, flips bits, or replaces them with other files.</summary>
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
                return Edit(undamaged, random);
            default:
                byte[] flipped = [.. undamaged];
                for (int i = random.Next(1, 40); i > 0; i--)
                    flipped[random.Next(flipped.Length)] = (byte)random.Next(256);
                return flipped;
        }
    }

    /// <summary>Makes some numbers negative and others as large as possible. The file can still be parsed.</summary>
    private static byte[] Edit(byte[] undamaged, Random random)
    {
        // Settings are plain text. A save also has a version and a checksum.
        if (undamaged is [(byte)'{', ..])
            return Encoding.UTF8.GetBytes(ChangeNumbers(undamaged));
        return Text(ChangeNumbers(VersionedBytes.ConvertFromBytes(undamaged)!.Data));

        string ChangeNumbers(byte[] text) => Number().Replace(Encoding.UTF8.GetString(text), number => random.Next(4) switch { 0 => $"-{number}", 1 => $"{int.MaxValue}", _ => number.Value });
    }

    [GeneratedRegex("""(?<=: ?"?)[1-9]\d*(?=[,"}\r\n])""")]
    private static partial Regex Number();

    private static byte[] Text(string json) => VersionedBytes.ConvertToBytes(new VersionedBytes(new Version(0, 1, 0), Encoding.UTF8.GetBytes(json)));
}
