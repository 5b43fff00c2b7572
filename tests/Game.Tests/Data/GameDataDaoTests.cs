/*
 * Checks that a saved game survives damage, failed writes and changes of version. The tests write
 * through GameDataDao into a file store, then damage, remove or block files there and load again.
 * A new GameDataDao on the same store acts like the next start of the game, as it knows only what
 * the files say. Two files matter throughout: the save and its backup, which is the save before
 * it. Files that can't be read are put aside under another name instead of being deleted, and
 * KeptAside finds them there.
 */
using System.Text;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Platform;
using Keepshore.Playtest.Harness;
using Keepshore.UnderFire;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Data;

public sealed class GameDataDaoTests
{
    /// <summary>
    /// Tests put files directly under these names, so they have to be the ones that GameDataDao
    /// uses.
    /// </summary>
    private const string Main = "gamedata.bin13", Backup = Main + ".bak";

    private readonly MemoryFileStore _files = new();
    private readonly Log _log = new();

    /// <summary>Contents of the damaged files that were put aside.</summary>
    private IEnumerable<byte[]> KeptAside => _files.Files.Where(static file => file.Key.Contains("damaged")).Select(static file => file.Value);

    [Fact]
    public void ASaveReplacesThePreviousOneAndKeepsItAsBackup()
    {
        var dao = Dao();
        Assert.False(dao.Exists());
        Assert.Null(dao.Load());

        Assert.True(dao.SaveImmediate(Document(1)));
        // The first save has no predecessor, so there must be no backup yet.
        Assert.False(_files.Exists(Backup));
        Assert.True(dao.SaveImmediate(Document(2)));

        Assert.Equal(2, Dao().Load()!.PlayerLevel);
        _files.Files.Remove(Main);
        // Without the main file the backup is loaded, which holds the level of the save before.
        Assert.Equal(1, Dao().Load()!.PlayerLevel);
        dao.Remove();
        Assert.Empty(_files.Files);
    }

    /// <summary>
    /// The first 12 bytes are the three version numbers, least significant byte first, so 13 stands
    /// at index 4. The length 2 follows at index 12 and the text at 16. A checksum of 32 bytes ends
    /// the file, which makes 50 bytes in all.
    /// </summary>
    [Fact]
    public void TheFileConsistsOfVersionLengthTextAndChecksum()
    {
        byte[] expected = [0, 0, 0, 0, 13, 0, 0, 0, 0, 0, 0, 0, 2, 0, 0, 0, (byte)'{', (byte)'}'];
        byte[] file = VersionedBytes.ConvertToBytes(new VersionedBytes(new Version(0, 13, 0), "{}"u8.ToArray()));
        Assert.Equal(expected, file[..18]);
        Assert.Equal(18 + 32, file.Length);
        // The array ends after the text, so this shows that a file without a checksum is still
        // read.
        Assert.Equal("{}"u8.ToArray(), VersionedBytes.ConvertFromBytes(expected)!.Data);
        // A length of 200 goes beyond the end of the file. The text is then whatever remains, here
        // the two braces.
        Assert.Equal("{}"u8.ToArray(), VersionedBytes.ConvertFromBytes([.. expected[..12], 200, 0, 0, 0, .. expected[16..]])!.Data);
        // Four bytes of 255 make the third version number -1, which is refused, as is a file that
        // ends within the version.
        Assert.Null(VersionedBytes.ConvertFromBytes([.. expected[..8], 255, 255, 255, 255, .. expected[12..]]));
        Assert.Null(VersionedBytes.ConvertFromBytes(expected[..10]));
    }

    [Fact]
    public void ADamagedSaveIsKeptAsideAndTheBackupIsLoaded()
    {
        Dao().SaveImmediate(Document(1));
        Dao().SaveImmediate(Document(2));
        byte[] whole = _files.Read(Main), backup = _files.Read(Backup);
        // The fixed seed repeats the same damage in each run, so a failure can be reproduced.
        var random = new Random(7);
        for (int i = 0; i < 1000; i++)
        {
            byte[] broken = Damage.Do(whole, i, random);
            // Also removes what the previous round put aside, which Assert.Single below would
            // otherwise count.
            _files.Files.Clear();
            _files.Files[Main] = broken;
            _files.Files[Backup] = backup;

            var dao = Dao();
            var document = dao.Load();

            Assert.NotNull(document);
            Assert.NotEmpty(document.ToJson());
            // Some damage leaves a readable save.
            if (!KeptAside.Any())
                continue;
            Assert.Equal(1, document.PlayerLevel);
            Assert.Equal(broken, Assert.Single(KeptAside));
            Assert.True(dao.SaveImmediate(Document(3)));
            // The damaged file is out of the way by now, so the new save must not push anything
            // over the only good copy.
            Assert.Equal(backup, _files.Read(Backup));
        }
    }

    [Fact]
    public void EveryFlippedBitIsDetected()
    {
        var converter = new GameDataConverter();
        byte[] file = VersionedBytes.ConvertToBytes(new VersionedBytes(new Version(0, 2, 0), converter.ToBytes(Document(7))));
        for (int bit = 0; bit < file.Length * 8; bit++)
        {
            // Bit 10, for example, is in byte 1 with the mask 1 << 2 = 4, since % binds tighter
            // than <<. The same operation after the check restores the byte, so just one bit is
            // wrong at a time.
            file[bit / 8] ^= (byte)(1 << bit % 8);
            // If the length becomes too large, the checksum is taken for a part of the text.
            if (VersionedBytes.ConvertFromBytes(file) is { } read)
                Assert.ThrowsAny<Exception>(() => converter.FromBytes(read.Data));
            file[bit / 8] ^= (byte)(1 << bit % 8);
        }
    }

    /// <summary>
    /// The version, length and checksum around these texts are correct, so only the check of the
    /// document itself can refuse them. LevelVo is required and may not be null either.
    /// </summary>
    [Theory]
    [InlineData("{}")]
    [InlineData("null")]
    [InlineData("""{"UtcTime":"2026-01-01T00:00:00Z","PlayerLevel":3}""")]
    [InlineData("""{"UtcTime":"2026-01-01T00:00:00Z","PlayerLevel":3,"LevelVo":null}""")]
    public void ADocumentWithoutARequiredPartIsNoSave(string text)
    {
        _files.Files[Main] = VersionedBytes.ConvertToBytes(new VersionedBytes(new Version(0, 1, 0), Encoding.UTF8.GetBytes(text)));
        var dao = Dao();
        Assert.Null(dao.Load());
        Assert.Single(KeptAside);
    }

    /// <summary>
    /// The backup alone would not keep the newer save: the first save moves it there and the second
    /// replaces it. Three saves therefore prove that the copy named after its version lasts.
    /// </summary>
    [Fact]
    public void ASaveOfANewerVersionIsKeptBesideTheNewOne()
    {
        Dao(version: "0.9.0").SaveImmediate(Document(9));
        byte[] newer = _files.Read(Main);
        var dao = Dao();
        Assert.Equal(9, dao.Load()!.PlayerLevel);
        for (int level = 10; level < 13; level++)
            Assert.True(dao.SaveImmediate(Document(level)));
        Assert.Equal(newer, _files.Read(Main + ".0.9.0"));
        Assert.Equal(12, Dao().Load()!.PlayerLevel);
    }

    [Fact]
    public void TwoDamagedFilesAreBothKeptAndTheirLossIsLogged()
    {
        var errors = new List<string>();
        using var listener = _log.Entries.Where(static entry => entry.Kind == LogKind.Error).Subscribe(entry => errors.Add(entry.Text));
        _files.Files[Main] = [1, 2, 3];
        _files.Files[Backup] = [4, 5, 6];
        var dao = Dao();
        Assert.Null(dao.Load());
        // Sorted by the first byte, because the order in which the store lists its files is not
        // what is tested.
        Assert.Equal([[1, 2, 3], [4, 5, 6]], KeptAside.OrderBy(static file => file[0]));
        Assert.False(dao.Exists());
        Assert.Equal(["[GameDataDao] Cannot load file because data is corrupted."], errors);
    }

    /// <summary>
    /// Covers two ways to fail: too little room and a store that can't be written. Version, length
    /// and checksum alone take 48 bytes, so a Room of 20 is too small for any save.
    /// </summary>
    [Fact]
    public void AFailedWriteLeavesTheSaveAndItsBackupUnchanged()
    {
        Dao().SaveImmediate(Document(1));
        Dao().SaveImmediate(Document(2));

        _files.Room = 20;
        Assert.False(Dao().SaveImmediate(Document(3)));
        Assert.Equal(2, Dao().Load()!.PlayerLevel);

        _files.Room = int.MaxValue;
        _files.IsReadOnly = true;
        Assert.False(Dao().SaveImmediate(Document(3)));
        _files.Files[Main] = [0];
        var dao = Dao();
        // The damaged file can't be put aside while the store is read-only, but the backup must
        // still be loaded.
        Assert.Equal(1, dao.Load()!.PlayerLevel);

        // When the folder is writable again, the damaged file must not replace the good backup.
        _files.IsReadOnly = false;
        // The same object that found the damage now saves. The backup must still have level 1
        // afterwards, which shows once the main file is removed.
        Assert.True(dao.SaveImmediate(Document(4)));
        Assert.Equal(4, Dao().Load()!.PlayerLevel);
        _files.Files.Remove(Main);
        Assert.Equal(1, Dao().Load()!.PlayerLevel);
    }

    [Fact]
    public void ARemovedDamagedFileDoesNotBlockTheNextSave()
    {
        _files.Files[Main] = [0];
        _files.IsReadOnly = true;
        var dao = Dao();
        Assert.Null(dao.Load());
        _files.IsReadOnly = false;
        dao.Remove();
        Assert.True(dao.SaveImmediate(Document(1)));
        // With the damaged file removed, the next save counts as a first one: no backup and
        // nothing put aside.
        Assert.Equal([Main], _files.Names);
    }

    /// <summary>
    /// Needs a real disk, where a folder can have the name of a file. All three names that saving
    /// uses are blocked, including the temporary one.
    /// </summary>
    [Fact]
    public void FoldersWithTheNamesOfSaveFilesArePutAside()
    {
        string folder = Directory.CreateTempSubdirectory("keepshore").FullName;
        try
        {
            foreach (string name in new[] { Main, Backup, Main + ".tmp" })
                Directory.CreateDirectory(Path.Combine(folder, name));
            Assert.Null(Dao(new DiskFileStore(folder)).Load());
            for (int level = 1; level <= 2; level++)
                Assert.True(Dao(new DiskFileStore(folder)).SaveImmediate(Document(level)));
            Assert.Equal(2, Dao(new DiskFileStore(folder)).Load()!.PlayerLevel);
            // The folders were moved and not deleted, since they could hold something of the
            // player's.
            Assert.Equal(3, Directory.GetDirectories(folder).Length);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// Sets only the level, by which the tests tell saves apart. The required parts have to come
    /// from the initial values of GameDataVo, or these documents would not load.
    /// </summary>
    private static GameDataVo Document(int level) => new() { PlayerLevel = level };

    /// <summary>
    /// The version is that of the running game and is written into its saves. Without another
    /// store, all objects of a test share _files. The list of migrations is empty, so documents are
    /// loaded as they were saved.
    /// </summary>
    private GameDataDao Dao(IFileStore? files = null, string version = "0.1.0")
        => new(files ?? _files, new GameDataConverter(), new GameDataMigration([]), new AppVersionService(new PlatformFacts(version)), _log);
}
