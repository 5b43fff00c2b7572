/*
 * Checks how saves under old file names reach the present file, and in which order migrations
 * between two versions run. The save tests put files into a shared MemoryFileStore, call the
 * private Migrate and then look at what the store holds. Migrate builds new services over the same
 * store, so calling it twice stands for two starts of the program. The version test needs no files
 * and uses RecordedMigration to note what ran.
 */
using System.IO.Compression;
using System.Text;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Migrations;
using Keepshore.Playtest.Harness;
using Xunit;

namespace Keepshore.Game.Tests.Data;

public sealed class MigrationTests
{
    private readonly MemoryFileStore _files = new();

    [Theory]
    [InlineData("gamedata", true, false)]
    [InlineData("gamedata", false, true)]
    [InlineData("gamedata.bak", false, true)]
    [InlineData("gamedata", false, false)]
    public void AnOldSaveIsMovedToTheNewFileOnce(string name, bool isPacked, bool hasVersionFile)
    {
        byte[] data = "{}"u8.ToArray();
        // An old save is Base64 text around the data, which may be deflated or plain; both forms
        // must give the same bytes.
        _files.Write(name, Encoding.UTF8.GetBytes(Convert.ToBase64String(isPacked ? Deflate(data) : data)));
        if (hasVersionFile)
            _files.Write("gamedata.version.bak", []);

        Migrate();

        // The exact list of keys shows that the old save and its version file are gone, and that
        // the preferences were written.
        Assert.Equal([GameDataDao.FileName, Preferences.FileName], _files.Files.Keys.Order());
        Assert.Equal(data, VersionedBytes.ConvertFromBytes(_files.Read(GameDataDao.FileName))!.Data);
        _files.Write(name, [1]);
        Migrate();
        Assert.Equal([1], _files.Read(name));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnUnreadableOldSaveStaysAsItIs(bool isTooLarge)
    {
        // The 20 MB of zeros deflate to a small file, so it is the unpacked size that is too
        // large. The other text fails because a space and an exclamation mark don't form Base64.
        byte[] old = isTooLarge ? Encoding.UTF8.GetBytes(Convert.ToBase64String(Deflate(new byte[20 << 20]))) : "no base64!"u8.ToArray();
        _files.Write("gamedata", old);
        Migrate();
        Assert.Equal(old, _files.Read("gamedata"));
        Assert.False(_files.Exists(GameDataDao.FileName));
    }

    [Fact]
    public void AnOldSaveNeverReplacesACurrentOne()
    {
        _files.Write("gamedata", Encoding.UTF8.GetBytes(Convert.ToBase64String("{}"u8)));
        _files.Write("gamedata.version", []);
        _files.Write(GameDataDao.FileName, [7]);
        Migrate();
        Assert.Equal([7], _files.Read(GameDataDao.FileName));
    }

    /// <summary>
    /// The start version is excluded and the target included. The text 0.15 has no third part and
    /// so compares as lower than 0.15.0, which is why that migration still runs.
    /// </summary>
    [Theory]
    [InlineData("0.14.0", "0.15.0", "0.14.1 0.15.0")]
    [InlineData("0.15", "0.15.0", "0.15.0")]
    [InlineData("0.15.0", "0.15.0", "")]
    public void MigrationsBetweenTwoVersionsRunOldestFirst(string from, string to, string expected)
    {
        var ran = new List<string>();
        // The versions are listed newest first, so the expected order can come from the service
        // alone.
        var migrations = new[] { "0.15.1", "0.15.0", "0.14.1", "0.14.0" }.Select(version => new RecordedMigration(Version.Parse(version), ran));
        Assert.Equal(from != to, new MigrationService().Migrate(migrations, Version.Parse(from), Version.Parse(to)));
        Assert.Equal(expected, string.Join(' ', ran));
    }

    private static byte[] Deflate(byte[] data)
    {
        using var packed = new MemoryStream();
        // The inner using ends before ToArray because DeflateStream writes its last block when it
        // is disposed. ToArray still works on the memory stream that this closes.
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal))
            deflate.Write(data);
        return packed.ToArray();
    }

    private void Migrate()
    {
        var log = new Log();
        var preferences = new Preferences(_files, log);
        new DataMigrationService([new DataMigration_V_0_13_0(_files, preferences), new DataMigration_V_0_12_5(_files, preferences)], log).Migrate();
    }

    private sealed class RecordedMigration(Version version, List<string> ran) : IMigration
    {
        public Version Version => version;

        public void Migrate() => ran.Add(version.ToString());
    }
}
