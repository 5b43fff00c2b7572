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
    public void SettingsThatTheDiskRefusedAreWrittenAtTheEnd()
    {
        var preferences = Open();
        File.WriteAllText(Folder, "");
        preferences.Set("volume", .5f);
        preferences.BeginSave();
        // Gives the background write time to fail.
        SpinWait.SpinUntil(() => false, TimeSpan.FromMilliseconds(50));
        File.Delete(Folder);

        preferences.WritePending();
        Assert.Equal(.5f, Open().GetFloat("volume"));
    }

    private Preferences Open() => new(new DiskFileStore(Folder), new Log());
}
