using BenchmarkDotNet.Running;
using Keepshore.Bench;
using Keepshore.UnderFire;

switch (args.FirstOrDefault())
{
    case "start":
        StartUp.Measure();
        break;
    case "kill":
        using (var trial = new Trial(seed: Environment.ProcessId))
        {
            trial.Run(kills: 200);
            Console.WriteLine($"{trial.Kills} kills, {trial.Loads} saves loaded, {trial.Writes} written, {trial.TornWrites} torn while they were written, none lost");
        }
        break;
    case "window":
        StartUp.ShowEmptyWindow();
        break;
    default:
        BenchmarkSwitcher.FromAssembly(typeof(Town).Assembly).Run(args);
        break;
}
