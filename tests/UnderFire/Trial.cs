using System.Diagnostics;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data.Save;
using Keepshore.Playtest.Players;

namespace Keepshore.UnderFire;

/// <summary>Starts the game repeatedly with the same save, and kills it at random moments while it starts, plays or writes.</summary>
public sealed class Trial : IDisposable
{
    internal const string Loaded = "Loaded", Written = "Written";

    private readonly string _folder = Directory.CreateTempSubdirectory("keepshore").FullName;
    private readonly Random _random;

    /// <summary>The last purchase that was reported as written.</summary>
    private int _written;

    /// <param name="stage">Stage of the player; null for a new game.</param>
    public Trial(int seed, PreparedGame? stage = null)
    {
        _random = new Random(seed);
        stage?.Save(new DiskFileStore(_folder));
    }

    public int Kills { get; private set; }

    /// <summary>Number of starts that reported a loaded save.</summary>
    public int Loads { get; private set; }

    public int Writes { get; private set; }

    /// <summary>Number of kills after which a temporary file was beside the save. An interrupted write leaves it there until the next write.</summary>
    public int TemporaryFiles { get; private set; }

    /// <exception cref="InvalidOperationException">After a kill, the game did not start, something was lost that had been reported as written, or a file
    /// was damaged.</exception>
    public void Run(int kills)
    {
        for (int i = 0; i < kills; i++)
            Kill(isInStart: i % 5 == 4);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>Describes a game that will be killed. It opens no channels for debuggers, whose files would stay in the temporary folder.</summary>
    internal static ProcessStartInfo Describe(string folder, string task) => new("dotnet", [typeof(Trial).Assembly.Location, folder, task])
    {
        RedirectStandardOutput = true, Environment = { ["DOTNET_EnableDiagnostics"] = "0" },
    };

    private void Kill(bool isInStart)
    {
        using var game = Process.Start(Describe(_folder, $"{Kills}"))!;
        if (!isInStart)
            Hear(game.StandardOutput.ReadLine());
        // Lets about half of the games reach their first write, even on a busy machine.
        if (!isInStart && Kills % 2 == 0)
            Hear(game.StandardOutput.ReadLine());
        game.WaitForExit(_random.Next(isInStart ? 1000 : 150));
        game.Kill();
        // Reads what the game reported before the kill.
        while (game.StandardOutput.ReadLine() is { } line)
            Hear(line);
        game.WaitForExit();
        Kills++;
        if (File.Exists(Path.Combine(_folder, GameDataDao.FileName + ".tmp")))
            TemporaryFiles++;
        if (Directory.EnumerateFiles(_folder, "*.damaged*").Any())
            throw new InvalidOperationException($"Kill {Kills} left a damaged file behind");
    }

    private void Hear(string? line)
    {
        if (line?.Split(' ') is not [var what, var number] || !int.TryParse(number, out int purchase))
            throw new InvalidOperationException($"The game did not start after kill {Kills}: {line}");
        if (purchase < _written)
            throw new InvalidOperationException($"After kill {Kills} the game knew purchase {purchase}, but {_written} was written");
        if (what == Loaded)
            Loads++;
        else
            (_written, Writes) = (purchase, Writes + 1);
    }
}
