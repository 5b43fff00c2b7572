using Keepshore.Engine.Logging;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data.Save;

/// <summary>Where the one save document is kept.</summary>
public interface IGameDataDao
{
    /// <summary>Files that no longer read as a save; they were put aside under these names.</summary>
    IReadOnlyList<string> KeptAside { get; }

    bool Exists();

    /// <summary>The newest document that can be read; none when there is none.</summary>
    GameDataVo? Load();

    /// <summary>A write was begun that nobody has ended.</summary>
    bool IsSaveInProgress { get; }

    /// <summary>The disk still works on it.</summary>
    bool IsBusy { get; }

    /// <summary>Begins to write the document as it is now, while the game goes on. False when it cannot be written.</summary>
    bool BeginSave(GameDataVo document);

    /// <summary>Waits for the disk. False when it refused the document; what was there before still stands.</summary>
    bool EndSave();

    /// <summary>Both at once.</summary>
    bool SaveImmediate(GameDataVo document);

    void Remove();
}

/// <summary>
/// Keeps the save in one file with a backup beside it. A write goes to the side first and takes its place only when it is
/// whole, so at any moment one of the files holds the last document or the one before it.
/// </summary>
public sealed class GameDataDao(IFileStore files, GameDataConverter converter, GameDataMigration migration, IAppVersionService version, Log log) : IGameDataDao
{
    public const string FileName = "gamedata.bin13";

    private const string Backup = FileName + ".bak";
    private const string Aside = FileName + ".tmp";

    private readonly DiskJob _job = new(files);
    private readonly List<string> _keptAside = [];
    private int _length;

    /// <summary>A save of a newer program, as it was. This one leaves out what it does not know, so the first write keeps a copy.</summary>
    private (string Name, byte[] File)? _newer;

    /// <summary>Damaged files that could not be put aside yet. Nothing may take their place, nor may they become the backup.</summary>
    private readonly List<string> _inTheWay = [];

    public IReadOnlyList<string> KeptAside => _keptAside;

    public bool IsSaveInProgress => _job.IsBegun;

    public bool IsBusy => _job.IsBusy;

    public bool Exists() => files.Exists(FileName) || files.Exists(Backup);

    public GameDataVo? Load()
    {
        foreach (string name in new[] { FileName, Backup })
        {
            if (Read(name) is { } document)
                return document;
            if (files.Exists(name) && !PutAside(name))
                _inTheWay.Add(name);
        }
        return null;
    }

    public bool SaveImmediate(GameDataVo document) => BeginSave(document) && EndSave();

    public bool BeginSave(GameDataVo document)
    {
        try
        {
            byte[] data = converter.ToBytes(document);
            _length = data.Length;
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
            log.Error($"[{nameof(GameDataDao)}] Save f: {FileName} s: {_length}B complete with {e.Message}");
            return false;
        }
    }

    public void Remove()
    {
        // What is still being written would come back.
        if (IsSaveInProgress)
            EndSave();
        foreach (string name in new[] { Aside, FileName, Backup })
        {
            if (files.Exists(name))
                files.Delete(name);
        }
        _inTheWay.Clear();
    }

    private void Write(byte[] file)
    {
        files.Write(Aside, file);
        _inTheWay.RemoveAll(PutAside);
        if (_inTheWay.Count > 0)
            throw new IOException("damaged files cannot be moved");
        KeepNewer();
        if (files.Exists(FileName))
            files.Rename(FileName, Backup);
        files.Rename(Aside, FileName);
    }

    private GameDataVo? Read(string name)
    {
        if (!files.Exists(name))
            return null;
        // Whatever stands in the file: it must not stop the start.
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

    private bool PutAside(string name)
    {
        if (files.PutAside(name) is not { } aside)
            return false;
        _keptAside.Add(aside);
        return true;
    }
}
