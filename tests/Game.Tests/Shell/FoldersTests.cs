using Xunit;

namespace Keepshore.Game.Tests.Shell;

public sealed class FoldersTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("keepshore").FullName;
    private readonly TextWriter _terminal = Console.Error;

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

    /// <summary>Another program keeps a file of the player for itself, so a tester begins a new game, and keeps a copy of it under a name.</summary>
    [Fact]
    public void ANamedCopySurvivesARunThatCouldNotCopyTheSave()
    {
        using var output = new StringWriter();
        Console.SetError(output);
        using (File.Create(Path.Combine(_folder, "preferences.json")))
        {
            string played = Folders.OpenData(new Options { Data = _folder, IsDebug = true });
            Directory.CreateDirectory(Path.Combine(played, "saves"));
            foreach (string name in (string[])["gamedata.bin13", "saves/first steps.json"])
                File.WriteAllText(Path.Combine(played, name), name);
        }
        Assert.Contains("starts a new game", output.ToString());
        string copy = Folders.OpenData(new Options { Data = _folder, IsDebug = true });
        Assert.Equal(["preferences.json", "saves"], Directory.EnumerateFileSystemEntries(copy).Select(Path.GetFileName).Order());
        Assert.True(File.Exists(Path.Combine(copy, "saves", "first steps.json")));
    }

    public void Dispose()
    {
        Console.SetError(_terminal);
        Directory.Delete(_folder, recursive: true);
    }
}
