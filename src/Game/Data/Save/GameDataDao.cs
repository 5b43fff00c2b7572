using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data.Save;

/// <summary>Stores the save document.</summary>
public interface IGameDataDao
{
    bool Exists();

    /// <summary>Returns the newest readable document, or null. If there was a save, its loss is an error in the log.</summary>
    GameDataVo? Load();

    /// <summary>Whether a write was started for which <see cref="EndSave"/> was not called yet.</summary>
    bool IsSaveInProgress { get; }

    /// <summary>Whether the disk is still working.</summary>
    bool IsBusy { get; }

    /// <summary>Starts to write the current state of the document in the background. Returns false if it cannot be serialized.</summary>
    bool BeginSave(GameDataVo document);

    /// <summary>Waits for the disk. Returns false if the write failed; the previous save is still there then.</summary>
    bool EndSave();

    /// <summary>Writes the document and waits for the disk.</summary>
    bool SaveImmediate(GameDataVo document);

    void Remove();
}

/// <summary>
/// Stores the save in one file with a backup beside it. Each write goes to a temporary file first, which then replaces the save,
/// so that at any moment one of the files holds the newest document or the one before it.
/// </summary>
public sealed class GameDataDao(IFileStore files, GameDataConverter converter, GameDataMigration migration, IAppVersionService version, Log log) : IGameDataDao
{
    public const string FileName = "gamedata.bin13";

    private const string Backup = FileName + ".bak";
    private const string Temporary = FileName + ".tmp";

    private readonly DiskJob _job = new(files);
    private int _savedLength;

    /// <summary>The original file of a save from a newer version. This version drops data that it doesn't know, so the first write keeps a copy.</summary>
    private (string Name, byte[] File)? _newer;

    /// <summary>Damaged files that could not be put aside yet. They must be neither overwritten nor become the backup.</summary>
    private readonly List<string> _damaged = [];

    public bool IsSaveInProgress => _job.IsBegun;
    public bool IsBusy => _job.IsBusy;

    public bool Exists() => files.Exists(FileName) || files.Exists(Backup);

    public GameDataVo? Load()
    {
        if (!Exists())
            return null;
        foreach (string name in new[] { FileName, Backup })
        {
            if (Read(name) is { } document)
                return document;
            if (files.Exists(name) && !PutAside(name))
                _damaged.Add(name);
        }
        log.Error($"[{nameof(GameDataDao)}] Cannot load file because data is corrupted.");
        return null;
    }

    public bool SaveImmediate(GameDataVo document) => BeginSave(document) && EndSave();

    public bool BeginSave(GameDataVo document)
    {
        try
        {
            byte[] data = converter.ToBytes(document);
            _savedLength = data.Length;
            _job.Begin(() => Write(VersionedBytes.ConvertToBytes(new VersionedBytes(version.Version, data))));
            return true;
        }
        catch (Exception e)
        {
            log.Error($"[{nameof(GameDataDao)}] {e.Message}");
            return false;
        }
    }

    public bool EndSave()
    {
        try
        {
            _job.End();
            return true;
        }
        catch (Exception e)
        {
            log.Error($"[{nameof(GameDataDao)}] Save f: {FileName} s: {_savedLength}B complete with {e.Message}");
            return false;
        }
    }

    public void Remove()
    {
        // A write in progress would create the file again.
        if (IsSaveInProgress)
            EndSave();
        foreach (string name in new[] { Temporary, FileName, Backup })
        {
            if (files.Exists(name))
                files.Delete(name);
        }
        _damaged.Clear();
    }

    private void Write(byte[] file)
    {
        files.Write(Temporary, file);
        _damaged.RemoveAll(PutAside);
        if (_damaged.Count > 0)
            throw new IOException("damaged files cannot be moved");
        KeepNewer();
        if (files.Exists(FileName))
            files.Rename(FileName, Backup);
        files.Rename(Temporary, FileName);
    }

    private GameDataVo? Read(string name)
    {
        if (!files.Exists(name))
            return null;
        // No content of the file may prevent the start.
        try
        {
            byte[] bytes = files.Read(name);
            var file = VersionedBytes.ConvertFromBytes(bytes) ?? throw new FormatException("its header or checksum is broken");
            byte[] data = file.Data;
            migration.Migrate(file.Version, ref data);
            var document = converter.FromBytes(data);
            if (file.Version > version.Version)
                _newer = ($"{FileName}.{file.Version}", bytes);
            return document;
        }
        catch (Exception e)
        {
            log.Warning($"[{nameof(GameDataDao)}] {name} cannot be read: {e.Message}");
            return null;
        }
    }

    private void KeepNewer()
    {
        if (_newer is var (name, file))
            files.Replace(name, file);
        _newer = null;
    }

    private bool PutAside(string name) => files.PutAside(name) is not null;
}
