using Xunit;

namespace Keepshore.Game.Tests.Shell;

public sealed class FoldersTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("keepshore").FullName;

    /// <summary>The files include a backup without its main file, as after a kill between two renames.</summary>
    [Fact]
    public void DebugToolsStartWithACopyOfThePlayersFolder()
    {
        foreach (string name in (string[])["gamedata.bin13.bak", "gamedata.bin13.tmp", "preferences.json", "running.lock"])
            File.WriteAllText(Path.Combine(_folder, name), name);
        // An earlier copy was interrupted.
        Directory.CreateDirectory(Path.Combine(_folder, "debug.tmp", "part"));
        string copy = Folders.OpenData(new Options { Data = _folder, IsDebug = true });
        Assert.Equal(["gamedata.bin13.bak", "preferences.json"], Directory.EnumerateFileSystemEntries(copy).Select(Path.GetFileName).Order());
        // A later start keeps the tester's changes.
        File.Delete(Path.Combine(copy, "preferences.json"));
        Assert.Equal(copy, Folders.OpenData(new Options { Data = _folder, IsDebug = true }));
        Assert.False(File.Exists(Path.Combine(copy, "preferences.json")));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
