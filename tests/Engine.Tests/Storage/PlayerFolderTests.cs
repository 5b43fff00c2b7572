/*
 * Tests the lock of a folder and the file store against obstacles on a real disk: a second owner,
 * a folder or file in the way, and a file that is in use. Each test has a temporary folder of its
 * own, which Dispose deletes with its content, so locks and streams must be closed before a test
 * ends.
 */
using Keepshore.Engine.Storage;
using Xunit;

namespace Keepshore.Engine.Tests.Storage;

public sealed class PlayerFolderTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void OnlyOneProgramAtATimeLocksAFolder()
    {
        // The block ends the first lock, after which the same folder can be locked again.
        using (var first = FolderLock.Take(_folder))
        {
            Assert.NotNull(first);
            Assert.Null(FolderLock.Take(_folder));
        }
        using var next = FolderLock.Take(_folder);
        Assert.NotNull(next);
    }

    [Fact]
    public async Task TheNextProgramWaitsForOneThatIsAboutToEnd()
    {
        var first = FolderLock.Take(_folder)!;
        var next = Task.Run(() => FolderLock.Take(_folder, TimeSpan.FromSeconds(30)), TestContext.Current.CancellationToken);
        // The first lock is still held, so a short wait ends with null, while the task with its 30
        // seconds goes on waiting until the lock is released.
        Assert.Null(FolderLock.Take(_folder, TimeSpan.FromMilliseconds(50)));
        first.Dispose();
        using var taken = await next;
        Assert.NotNull(taken);
    }

    [Fact]
    public void AFolderThatCannotBeCreatedNeedsNoLock()
    {
        string taken = Path.Combine(_folder, "taken");
        File.WriteAllText(taken, "");
        // The path belongs to a file. Take still returns a lock and not null, which would mean
        // that another program has the folder.
        Assert.NotNull(FolderLock.Take(taken));
    }

    [Fact]
    public void AFolderWithTheNameOfAFileIsPutAside()
    {
        var files = new DiskFileStore(_folder);
        // Folders block both names. Write must move the first aside with its content, and Rename
        // must do the same for its target, or the file could not get there.
        Directory.CreateDirectory(Path.Combine(_folder, "new", "inside"));
        Directory.CreateDirectory(Path.Combine(_folder, "save"));
        files.Write("new", [1]);
        files.Rename("new", "save");
        Assert.Equal([1], files.Read("save"));
        Assert.True(Directory.Exists(Path.Combine(_folder, "new.damaged", "inside")));
    }

    /// <summary>As by a virus scanner, which may open the save just when the game starts.</summary>
    [Fact]
    public async Task AFileThatAnotherProgramUsesIsReadOnceItIsFree()
    {
        var files = new DiskFileStore(_folder);
        files.Write("save", [1]);
        byte[] read = [];
        await WhileInUse("save", () => read = files.Read("save"));
        Assert.Equal([1], read);
        // A missing file is reported as such and not taken for one that is in use.
        Assert.Throws<FileNotFoundException>(() => files.Read("missing"));
    }

    /// <summary>Nothing would repeat the last write of a game that is closed.</summary>
    [Fact]
    public async Task AFileThatAnotherProgramUsesIsWrittenOnceItIsFree()
    {
        var files = new DiskFileStore(_folder);
        files.Write("save", [1]);
        await WhileInUse("save", () => files.Write("save", [2]));
        Assert.Equal([2], files.Read("save"));
    }

    /// <summary>Begins something while another program has a file for itself, and waits for its end after that.</summary>
    private async Task WhileInUse(string name, Action action)
    {
        // The task is declared outside the block because it can only finish after the stream is
        // closed. An exception of the action comes out at the await.
        Task work;
        using (new FileStream(Path.Combine(_folder, name), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            work = Task.Run(action, TestContext.Current.CancellationToken);
            // Holds the file for up to 50 milliseconds, so that the action meets it in use. If the
            // action ends or fails sooner, the wait ends too.
            SpinWait.SpinUntil(() => work.IsCompleted, TimeSpan.FromMilliseconds(50));
        }
        await work;
    }
}
