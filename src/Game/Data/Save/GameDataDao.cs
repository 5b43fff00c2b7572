using System.Globalization;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data.Save;

/// <summary>
/// Keeps the save in one file with a backup beside it. A write goes to the side first and takes its place only when it is
/// whole, so at any moment one of the files holds the last document or the one before it.
/// </summary>
public sealed class GameDataDao(IFileStore files, GameDataConverter converter, GameDataMigration migration, IAppVersionService version, Log log) : IGameDataDao
{
    public const string FileName = "gamedata.bin13";

    private const string Backup = FileName + ".bak";
    private const string Aside = FileName + ".tmp";
    private const string Damaged = FileName + ".damaged";

    private readonly List<string> _keptAside = [];

    /// <summary>A damaged file that could not be put aside yet must not become the backup.</summary>
    private bool _isMainDamaged;

    public IReadOnlyList<string> KeptAside => _keptAside;

    public bool Exists() => files.Exists(FileName) || files.Exists(Backup);

    public GameDataVo? Load()
    {
        var document = Read(FileName);
        _isMainDamaged = document is null && files.Exists(FileName) && !PutAside(FileName);
        if (document is not null)
            return document;
        document = Read(Backup);
        if (document is null && files.Exists(Backup))
            PutAside(Backup);
        return document;
    }

    public bool SaveImmediate(GameDataVo document)
    {
        int length = 0;
        try
        {
            byte[] data = converter.ToBytes(document);
            length = data.Length;
            files.Write(Aside, VersionedBytes.ConvertToBytes(new VersionedBytes(version.Version, data)));
            if (_isMainDamaged && !PutAside(FileName))
                return false;
            _isMainDamaged = false;
            if (files.Exists(FileName))
                files.Rename(FileName, Backup);
            files.Rename(Aside, FileName);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Error($"[{nameof(GameDataDao)}] Save f: {FileName} s: {length}B complete with {e.Message}");
            return false;
        }
        catch (Exception e)
        {
            log.Error($"[{nameof(GameDataDao)}] {e.Message}");
            return false;
        }
    }

    public void Remove()
    {
        foreach (string name in new[] { Aside, FileName, Backup })
        {
            if (files.Exists(name))
                files.Delete(name);
        }
    }

    private GameDataVo? Read(string name)
    {
        if (!files.Exists(name))
            return null;
        // Whatever stands in the file: it must not stop the start.
        try
        {
            if (VersionedBytes.ConvertFromBytes(files.Read(name)) is not { } file)
                return null;
            byte[] data = file.Data;
            migration.Migrate(file.Version, ref data);
            if (converter.FromBytes(data) is not { } document)
                return null;
            // Parts may be missing. What cannot be written again is no game that could go on.
            converter.ToBytes(document);
            return document;
        }
        catch (Exception e)
        {
            log.Warning($"[{nameof(GameDataDao)}] {name} cannot be read: {e.Message}");
            return null;
        }
    }

    private bool PutAside(string name)
    {
        string aside = Damaged;
        for (int i = 2; files.Exists(aside); i++)
            aside = Damaged + i.ToString(CultureInfo.InvariantCulture);
        try
        {
            files.Rename(name, aside);
            _keptAside.Add(aside);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Warning($"[{nameof(GameDataDao)}] {name} cannot be put aside: {e.Message}");
            return false;
        }
    }
}
