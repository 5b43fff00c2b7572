using System.Diagnostics;
using Keepshore.Content;
using Keepshore.Engine.Storage;
using Keepshore.Game.Debug.Scripts;

namespace Keepshore.UnderFire;

/// <summary>Starts the game again and again with the same save and kills it at any moment of its start, of play and of writing.</summary>
public sealed class Trial : IDisposable
{
    internal const string Loaded = "Loaded", Written = "Written";

    private readonly string _folder = Directory.CreateTempSubdirectory("keepshore").FullName;
    private readonly Random _random;

    /// <summary>The last purchase that was reported written.</summary>
    private int _written;

    /// <param name="begin">How far the player has come; none for a new game.</param>
    public Trial(int seed, PreparedGame? begin = null)
    {
        _random = new Random(seed);
        if (begin is not null)
            GameStart.Prepare(begin, new DiskFileStore(_folder));
    }

    public int Kills { get; private set; }

    /// <summary>How many starts got so far that they told what they had loaded.</summary>
    public int Loads { get; private set; }

    public int Writes { get; private set; }

    /// <summary>How often a write was torn: its file still lay beside the save.</summary>
    public int TornWrites { get; private set; }

    /// <exception cref="InvalidOperationException">A start knew less than was reported written before, or a file was damaged.</exception>
    public void Run(int kills)
    {
        for (int i = 0; i < kills; i++)
            Kill(isInStart: i % 5 == 4);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private void Kill(bool isInStart)
    {
        var info = new ProcessStartInfo("dotnet", [typeof(Trial).Assembly.Location, _folder, $"{Kills}"]) { RedirectStandardOutput = true };
        using var game = Process.Start(info)!;
        if (!isInStart)
            Hear(game.StandardOutput.ReadLine());
        // Every other game comes as far as a write, however busy the machine is.
        if (!isInStart && Kills % 2 == 0)
            Hear(game.StandardOutput.ReadLine());
        game.WaitForExit(_random.Next(isInStart ? 1000 : 150));
        game.Kill();
        // What was said before the end counts.
        while (game.StandardOutput.ReadLine() is { } line)
            Hear(line);
        game.WaitForExit();
        Kills++;
        if (File.Exists(Path.Combine(_folder, "gamedata.bin13.tmp")))
            TornWrites++;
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
