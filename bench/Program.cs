/*
 * Chooses a measurement or a trial by the first argument and reads its settings from the following
 * ones, with defaults for those left out. Any other first word, or none, passes the whole command
 * line to BenchmarkDotNet, which looks for benchmarks in the assembly of BusyIsland.
 * SoftwareRenderer.AvoidThreads is called before any of them starts.
 */
using BenchmarkDotNet.Running;
using Keepshore.Bench;
using Keepshore.Desktop.Windows;
using Keepshore.Playtest.Players;
using Keepshore.UnderFire;

SoftwareRenderer.AvoidThreads();
switch (args.FirstOrDefault())
{
    case "start":
        StartUp.Measure();
        break;
    case "figures":
        Figures.Print();
        break;
    case "battle":
        Battle.Measure();
        break;
    case "late":
        LateGame.Measure();
        break;
    case "day":
        LongDay.Play(Number(1, 24));
        break;
    case "journey":
        Journeys.Measure(Number(1, 0), Number(2, 10));
        break;
    case "tune":
        Journeys.Tune(Number(1, 0), Number(2, 10));
        break;
    case "people":
        People.Measure(Number(1, 0), Number(2, 10), Number(3, 0));
        break;
    case "newcomers":
        Newcomers.Measure(Number(1, 0), Number(2, 10));
        break;
    case "stops":
        Stops.Measure();
        break;
    // Has to stand before the plain case, which would match this word too. "road all 5 2" compares
    // the styles over 5 islands with seed 2.
    case "road" when args.ElementAtOrDefault(1) == "all":
        PlayStyles.Compare(Number(2, 8), Number(3, 1));
        break;
    case "road":
        PlayStyles.Play(args.ElementAtOrDefault(1) ?? "eager", Number(2, 8), Number(3, 1), args.ElementAtOrDefault(4));
        break;
    case "shortcuts":
        Shortcuts.Measure(args[1]);
        break;
    case "kill":
        // The process id as seed gives different runs a different course.
        using (var trial = new Trial(seed: Environment.ProcessId, PreparedGame.LateGame))
        {
            trial.Run(Number(1, 200));
            // Reached only if Run returns without an exception.
            Console.WriteLine($"{trial.Kills} kills, {trial.Loads} saves loaded, {trial.Writes} written, {trial.TemporaryFiles} temporary files "
                + "found, no save lost");
        }
        break;
    case "damage":
        var starts = new DamagedStarts(seed: Environment.ProcessId, PreparedGame.LateGame);
        string[] faults = [.. starts.Run(Number(1, 1000))];
        Console.WriteLine(string.Join("\n", faults));
        Console.WriteLine($"{starts.KeptAside} starts found an unreadable file, {starts.Refused} could not write, {faults.Length} failed");
        break;
    case "sounds":
        SoundSheet.Print();
        break;
    case "window":
        // StartUp.Measure starts this program again with the word "window", so the two must stay
        // the same.
        StartUp.ShowEmptyWindow();
        break;
    default:
        BenchmarkSwitcher.FromAssembly(typeof(BusyIsland).Assembly).Run(args);
        break;
}

// Position 0 is the command itself. "day" alone gives 24 hours, "day 48" gives 48; a word that
// isn't a whole number throws.
int Number(int word, int otherwise) => args.Length > word ? int.Parse(args[word]) : otherwise;
