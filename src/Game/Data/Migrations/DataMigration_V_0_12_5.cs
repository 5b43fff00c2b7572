/*
 * Turns a save that holds Base64 of deflate-compressed bytes into Base64 of the unpacked bytes,
 * under the same file name. The base class calls Migrate from Apply and then stores a mark for
 * version 0.12.5. The marker file written after the save, or a backup of it, stops another
 * conversion.
 */
using System.IO.Compression;
using System.Text;
using Keepshore.Engine.Storage;

namespace Keepshore.Game.Data.Migrations;

/// <summary>Unpacks a save of the oldest form. One that cannot be unpacked stays as it is.</summary>
public sealed class DataMigration_V_0_12_5(IFileStore files, Preferences preferences) : DataMigration(preferences)
{
    public override Version Version { get; } = new(0, 12, 5);

    protected override void Migrate()
    {
        if (files.Exists(OldSaveFiles.Marker) || files.Exists(OldSaveFiles.Marker + OldSaveFiles.Backup) || !files.Exists(OldSaveFiles.Save))
            return;
        try
        {
            // Decoding and inflating finish in memory before the first write, so broken Base64 or
            // broken compressed data leaves the save untouched.
            byte[] packed = Convert.FromBase64String(Encoding.UTF8.GetString(files.Read(OldSaveFiles.Save)));
            files.Write(OldSaveFiles.Save, ToBase64(Inflate(packed)));
            files.Write(OldSaveFiles.Marker, ToBase64(Encoding.UTF8.GetBytes(Version.ToString())));
        }
        catch (Exception e) when (e is FormatException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            // Nothing to carry over.
        }
    }

    private static byte[] ToBase64(byte[] bytes) => Encoding.UTF8.GetBytes(Convert.ToBase64String(bytes));

    private static byte[] Inflate(byte[] packed)
    {
        using var unpacked = new MemoryStream();
        using (var deflate = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress))
            deflate.CopyTo(unpacked);
        return unpacked.ToArray();
    }
}
