using BenchmarkDotNet.Running;
using Keepshore.Bench;
using Keepshore.Game.Debug.Scripts;
using Keepshore.UnderFire;

switch (args.FirstOrDefault())
{
    case "start":
        StartUp.Measure();
        break;
    case "figures":
        Figures.Tell();
        break;
    case "battle":
        Battle.Measure();
        break;
    case "late":
        LateGame.Measure();
        break;
    case "day":
        LongDay.Play(int.Parse(args.ElementAtOrDefault(1) ?? "24"));
        break;
    case "journey":
        Journey.Measure(int.Parse(args.ElementAtOrDefault(1) ?? "0"), int.Parse(args.ElementAtOrDefault(2) ?? "10"));
        break;
    case "road":
        Tempers.Play(args.ElementAtOrDefault(1) ?? "eager", int.Parse(args.ElementAtOrDefault(2) ?? "8"), int.Parse(args.ElementAtOrDefault(3) ?? "1"), args.ElementAtOrDefault(4));
        break;
    case "kill":
        using (var trial = new Trial(seed: Environment.ProcessId, PreparedGame.LateGame))
        {
            trial.Run(int.Parse(args.ElementAtOrDefault(1) ?? "200"));
            Console.WriteLine($"{trial.Kills} kills, {trial.Loads} saves loaded, {trial.Writes} written, {trial.TornWrites} torn while they were written, none lost");
        }
        break;
    case "damage":
        var starts = new DamagedStarts(seed: Environment.ProcessId, PreparedGame.LateGame);
        string[] faults = [.. starts.Run(int.Parse(args.ElementAtOrDefault(1) ?? "1000"))];
        Console.WriteLine(string.Join("\n", faults));
        Console.WriteLine($"{starts.KeptAside} starts kept something aside, {starts.Refused} could not write, {faults.Length} went wrong");
        break;
    case "window":
        StartUp.ShowEmptyWindow();
        break;
    default:
        BenchmarkSwitcher.FromAssembly(typeof(Town).Assembly).Run(args);
        break;
}
