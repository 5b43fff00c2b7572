using System.Buffers.Binary;

namespace Keepshore.Game.Data.Save;

/// <summary>One save file in memory: the program version that wrote it, and its content.</summary>
public sealed record VersionedBytes(Version Version, byte[] Data)
{
    private const int HeaderLength = 16;

    public static byte[] ConvertToBytes(VersionedBytes file)
    {
        byte[] bytes = new byte[HeaderLength + file.Data.Length];
        Put(0, file.Version.Major);
        Put(4, file.Version.Minor);
        Put(8, Math.Max(0, file.Version.Build));
        Put(12, file.Data.Length);
        file.Data.CopyTo(bytes, HeaderLength);
        return bytes;

        void Put(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(at), value);
    }

    /// <summary>None when the header is broken. A file that ends early gives what it has.</summary>
    public static VersionedBytes? ConvertFromBytes(byte[] bytes)
    {
        if (bytes.Length < HeaderLength)
            return null;
        int major = Get(0), minor = Get(4), build = Get(8), length = Get(12);
        if (major < 0 || minor < 0 || build < 0 || length < 0)
            return null;
        int end = (int)Math.Min(bytes.Length, (long)HeaderLength + length);
        return new VersionedBytes(new Version(major, minor, build), bytes[HeaderLength..end]);

        int Get(int at) => BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(at));
    }
}
