using System.Text;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Save;

namespace Keepshore.Game.Migrations;

/// <summary>Moves an unpacked old save to the current file, and deletes the old ones.</summary>
public sealed class DataMigration_V_0_13_0(IFileStore files, Preferences preferences) : DataMigration(preferences)
{
    public override Version Version { get; } = new(0, 13, 0);

    protected override void Migrate()
    {
        const string Save = OldSaveFiles.Save, VersionFile = OldSaveFiles.VersionFile, BackupEnding = OldSaveFiles.BackupEnding,
            TemporaryEnding = OldSaveFiles.TemporaryEnding;
        // Without a version file, no unpacked save exists. A save in the current format is newer, so the old one must not replace it.
        if (!files.Exists(VersionFile) && !files.Exists(VersionFile + BackupEnding) || files.Exists(GameDataDao.FileName)
            || files.Exists(GameDataDao.FileName + BackupEnding))
            return;
        string? from = files.Exists(Save) ? Save : files.Exists(Save + BackupEnding) ? Save + BackupEnding : null;
        if (from is not null)
        {
            byte[] data = Convert.FromBase64String(Encoding.UTF8.GetString(files.Read(from)));
            files.Replace(GameDataDao.FileName, VersionedBytes.ConvertToBytes(new VersionedBytes(Version, data)));
        }
        foreach (string name in new[]
        {
            Save, Save + TemporaryEnding, Save + BackupEnding, VersionFile, VersionFile + TemporaryEnding, VersionFile + BackupEnding,
        })
        {
            if (files.Exists(name))
                files.Delete(name);
        }
    }
}
