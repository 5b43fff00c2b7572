using BenchmarkDotNet.Running;
using Keepshore.Bench;

switch (args.FirstOrDefault())
{
    case "start":
        StartUp.Measure();
        break;
    case "window":
        StartUp.ShowEmptyWindow();
        break;
    default:
        BenchmarkSwitcher.FromAssembly(typeof(Town).Assembly).Run(args);
        break;
}
