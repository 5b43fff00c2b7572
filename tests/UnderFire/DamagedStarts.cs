using Keepshore.Engine.Storage;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Services.Remote;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;

namespace Keepshore.UnderFire;

/// <summary>
/// Starts the whole game with damaged files, on disks that may refuse to write. It must always start, report what is lost, and lose nothing that could be read.
/// </summary>
public sealed class DamagedStarts
{
    private const string Main = GameDataDao.FileName, Backup = Main + ".bak";

    /// <summary>Files that are damaged together. The save alone comes up twice as often as the others.</summary>
    private static readonly string[][] Targets = [[Main], [Main], [Preferences.FileName], [Main, Backup], [Main + ".tmp", Backup],
        [Main, Preferences.FileName]];

    private readonly Dictionary<string, byte[]> _undamaged;
    private readonly Random _random;

    /// <param name="stage">Stage of the player; null for a new game.</param>
    public DamagedStarts(int seed, PreparedGame? stage = null)
    {
        _random = new Random(seed);
        var files = new MemoryFileStore();
        stage?.Save(files);
        // The second save keeps the first one as the backup. The purchases tell them apart.
        for (int purchase = 1; purchase <= 2; purchase++)
        {
            using var game = new WindowlessGame(files);
            game.ArriveHome();
            game.Save.PurchaseTransactionsId = [$"{purchase}"];
            game.Fire(new SignalSaveGame());
        }
        files.Files[Main + ".tmp"] = files.Files[Main];
        _undamaged = files.Files;
    }

    /// <summary>Number of starts that found an unreadable file and put it aside.</summary>
    public int KeptAside { get; private set; }

    /// <summary>Number of starts on a disk that refused to write.</summary>
    public int Refused { get; private set; }

    /// <summary>Returns all errors; empty when every start was correct.</summary>
    public IEnumerable<string> Run(int starts)
    {
        for (int i = 0; i < starts; i++)
        {
            string[] targets = Targets[i / Damage.Kinds % Targets.Length];
            var files = new MemoryFileStore { IsReadOnly = i % 11 == 10, Room = i % 11 == 9 ? 10 : int.MaxValue };
            foreach (var (name, bytes) in _undamaged)
                files.Files[name] = targets.Contains(name) ? Damage.Do(bytes, i, _random) : bytes;
            if (Start(files, targets) is { } fault)
                yield return $"Start {i}, {string.Join(" and ", targets)} with damage of kind "
                    + $"{i % Damage.Kinds}{(files.IsReadOnly ? ", read-only" : files.Room < int.MaxValue ? ", full" : "")}: {fault}";
        }
    }

    private string? Start(MemoryFileStore files, string[] targets)
    {
        var before = new Dictionary<string, byte[]>(files.Files);
        bool isRefusing = files.IsReadOnly || files.Room < int.MaxValue;
        int notices;
        bool isNewGame;
        try
        {
            using var game = new WindowlessGame(files);
            game.ArriveHome();
            game.Fire(new SignalSaveGame());
            game.Player.Wait(2.2f);
            notices = game.Notices.Count();
            isNewGame = game.Save.PurchaseTransactionsId is [];
            if (game.Faults.Count > 0)
                return game.Faults[0];
            if (!targets.Contains(Main) && game.Save.PurchaseTransactionsId is not ["2"])
                return "the undamaged save was not loaded";
        }
        catch (Exception e)
        {
            return e.ToString();
        }
        string[] aside = [.. files.Files.Keys.Where(name => name.Contains(".damaged"))];
        KeptAside += aside.Length > 0 ? 1 : 0;
        Refused += isRefusing ? 1 : 0;
        bool isLost = isRefusing || isNewGame || aside.Any(static name => name.StartsWith(Preferences.FileName));
        if (notices > 0 != isLost)
            return isLost ? "the player got no notice" : "the player got a notice though nothing is lost";
        if (files.IsReadOnly || isRefusing && aside.Length == 0)
        {
            string? changed = before.Keys.FirstOrDefault(name => !name.EndsWith(".tmp") && !name.StartsWith(Pelorin.EventsFile)
                && files.Files.GetValueOrDefault(name) != before[name]);
            return changed is null ? null : $"{changed} was changed on a disk that refuses";
        }
        return aside.All(name => before.ContainsValue(files.Files[name])) ? null : "a file that was put aside has changed";
    }
}
