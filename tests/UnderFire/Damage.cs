using System.Text;
using Keepshore.Game.Data.Save;

namespace Keepshore.UnderFire;

/// <summary>What can befall a file: it is cut off, emptied, full of flipped bytes, or somebody else's.</summary>
public static class Damage
{
    public const int Kinds = 9;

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
            default:
                byte[] flipped = [.. whole];
                for (int i = random.Next(1, 40); i > 0; i--)
                    flipped[random.Next(flipped.Length)] = (byte)random.Next(256);
                return flipped;
        }
    }

    private static byte[] Text(string json) => VersionedBytes.ConvertToBytes(new VersionedBytes(new Version(0, 1, 0), Encoding.UTF8.GetBytes(json)));
}
