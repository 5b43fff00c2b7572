using Keepshore.Engine.Logging;
using Keepshore.Engine.Storage;
using Xunit;

namespace Keepshore.Engine.Tests.Storage;

public sealed class PreferencesTests : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory().FullName;

    /// <summary>Folder of the settings. It cannot be created while a file has its name.</summary>
    private string Folder => Path.Combine(_root, "player");

    public void Dispose() => Directory.Delete(_root, recursive: true);

    [Fact]
    public async Task SettingsThatTheDiskRefusedAreWrittenAtTheEnd()
    {
        var files = new DiskFileStore(Folder);
        var preferences = new Preferences(files, new Log());
        File.WriteAllText(Folder, "");
        preferences.Set("volume", .5f);
        preferences.BeginSave();
        // This runs after the write, which has then failed.
        await files.Begin(static () => { });
        File.Delete(Folder);

        preferences.WritePending();
        Assert.Equal(.5f, Open().GetFloat("volume"));
    }

    /// <summary>Another copy of the program owns the folder, so nothing may change there, not even a damaged file.</summary>
    [Fact]
    public void ASettingCanBeReadWithoutChangingTheFolder()
    {
        var files = new DiskFileStore(Folder);
        Assert.Null(Preferences.Peek(files, "language"));
        var preferences = Open();
        preferences.Set("language", "German");
        preferences.Save();
        Assert.Equal("German", Preferences.Peek(files, "language"));
        File.WriteAllText(Path.Combine(Folder, Preferences.FileName), "{ \"language\": ");
        Assert.Null(Preferences.Peek(files, "language"));
        Assert.Equal([Preferences.FileName], files.Names);
    }

    private Preferences Open() => new(new DiskFileStore(Folder), new Log());
}
