using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Keepshore.Game.Data.Save;

/// <summary>
/// The content of a save file and the version of the program that wrote it. A checksum of both is stored at the end, where
/// versions that don't know it ignore it.
/// </summary>
public sealed record VersionedBytes(Version Version, byte[] Data)
{
    private const int HeaderLength = 16;

    public static byte[] ConvertToBytes(VersionedBytes file)
    {
        int end = HeaderLength + file.Data.Length;
        byte[] bytes = new byte[end + SHA256.HashSizeInBytes];
        Put(0, file.Version.Major);
        Put(4, file.Version.Minor);
        Put(8, Math.Max(0, file.Version.Build));
        Put(12, file.Data.Length);
        file.Data.CopyTo(bytes, HeaderLength);
        SHA256.HashData(bytes.AsSpan(0, end), bytes.AsSpan(end));
        return bytes;

        void Put(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(at), value);
    }

    /// <summary>
    /// Returns null if the header is invalid or the checksum wrong. Old files have no checksum, so a file without one is accepted, even if data is
    /// missing at its end.
    /// </summary>
    public static VersionedBytes? ConvertFromBytes(byte[] bytes)
    {
        if (bytes.Length < HeaderLength)
            return null;
        int major = Get(0), minor = Get(4), build = Get(8), length = Get(12);
        if (major < 0 || minor < 0 || build < 0 || length < 0)
            return null;
        int end = (int)Math.Min(bytes.Length, (long)HeaderLength + length);
        if (end < bytes.Length && !SHA256.HashData(bytes.AsSpan(0, end)).AsSpan().SequenceEqual(bytes.AsSpan(end)))
            return null;
        return new VersionedBytes(new Version(major, minor, build), bytes[HeaderLength..end]);

        int Get(int at) => BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(at));
    }
}
