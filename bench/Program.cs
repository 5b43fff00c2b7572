using BenchmarkDotNet.Running;

BenchmarkSwitcher.FromAssembly(typeof(Keepshore.Bench.Town).Assembly).Run(args);
