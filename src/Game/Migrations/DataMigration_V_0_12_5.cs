using System.IO.Compression;
using System.Text;
using Keepshore.Engine.Storage;

namespace Keepshore.Game.Migrations;

/// <summary>Unpacks a save in the oldest format. If that fails, the file stays as it is, and a later start tries again.</summary>
public sealed class DataMigration_V_0_12_5(IFileStore files, Preferences preferences) : DataMigration(preferences)
{
    /// <summary>Maximum size of an unpacked save, in bytes. No game needs that much: a larger file was made to fill the memory.</summary>
    private const int MaxLength = 8 << 20;

    public override Version Version { get; } = new(0, 12, 5);

    protected override void Migrate()
    {
        if (files.Exists(OldSaveFiles.VersionFile) || files.Exists(OldSaveFiles.VersionFile + OldSaveFiles.BackupEnding) || !files.Exists(OldSaveFiles.Save))
            return;
        byte[] data = Convert.FromBase64String(Encoding.UTF8.GetString(files.Read(OldSaveFiles.Save)));
        // The file is unpacked already if an earlier start ended before it wrote the version file. Packed data never begins with a brace.
        if (data is not [(byte)'{', ..])
            files.Replace(OldSaveFiles.Save, ToBase64(Inflate(data)));
        files.Write(OldSaveFiles.VersionFile, ToBase64(Encoding.UTF8.GetBytes(Version.ToString())));
    }

    private static byte[] ToBase64(byte[] bytes) => Encoding.UTF8.GetBytes(Convert.ToBase64String(bytes));

    private static byte[] Inflate(byte[] packed)
    {
        using var deflate = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        byte[] unpacked = new byte[MaxLength + 1];
        int length = deflate.ReadAtLeast(unpacked, unpacked.Length, throwOnEndOfStream: false);
        return length <= MaxLength ? unpacked[..length] : throw new InvalidDataException($"It unpacks to more than {MaxLength} bytes");
    }
}
