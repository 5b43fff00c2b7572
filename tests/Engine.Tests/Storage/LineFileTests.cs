/*
 * Writes log files into a temporary folder and reads them back from the disk. A new store with a
 * new LineFile stands for a new run of the program, and Dispose removes the folder after each
 * test.
 */
using Keepshore.Engine.Storage;
using Xunit;

namespace Keepshore.Engine.Tests.Storage;

public sealed class LineFileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void EachRunStartsAFileAndKeepsThePreviousOne()
    {
        for (int run = 1; run <= 3; run++)
        {
            var file = new LineFile(new DiskFileStore(_folder), "log");
            file.Add($"run {run}");
            file.Add("end");
        }
        // The third run leaves its own file and that of the second; the first is gone.
        Assert.Equal(("run 3\nend\n", "run 2\nend\n"), (Read("log"), Read("log.old")));
    }

    [Fact]
    public void TheFilesOfSeveralRunsAreNumberedAndTheOldestIsRemoved()
    {
        for (int run = 1; run <= 5; run++)
            new LineFile(new DiskFileStore(_folder), "log", earlierRuns: 2).Add($"run {run}");
        // With two earlier runs kept, the fifth has the plain name, and runs 3 and 4 carry their
        // own numbers.
        Assert.Equal(["log", "log.0003", "log.0004"], new DiskFileStore(_folder).Names);
        Assert.Equal("run 4\n", Read("log.0004"));
    }

    [Fact]
    public void AFileEndsAtItsMaximumSizeAndSaysSo()
    {
        var file = new LineFile(new DiskFileStore(_folder), "log");
        string line = new('x', 1 << 20);
        for (int i = 0; i < 20; i++)
            file.Add(line);
        string[] lines = File.ReadAllLines(Path.Combine(_folder, "log"));
        // Of the 20 lines, 15 fit. The sixteenth line in the file is the notice, and the line
        // before it is still whole.
        Assert.Equal((16, line), (lines.Length, lines[^2]));
        Assert.Contains("ends here", lines[^1]);
    }

    [Fact]
    public void AFileThatCannotBeWrittenCausesNoException()
    {
        File.WriteAllText(Path.Combine(_folder, "taken"), "");
        // The folder of this store has the name of an existing file, so it cannot be created.
        new LineFile(new DiskFileStore(Path.Combine(_folder, "taken")), "log").Add("lost");
        Assert.Equal("", Read("taken"));
    }

    private string Read(string name) => File.ReadAllText(Path.Combine(_folder, name));
}
