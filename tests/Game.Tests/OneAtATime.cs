using Xunit.Sdk;
using Xunit.v3;

// Some things belong to the process, such as the latest level's contexts and the log of failed streams.
[assembly: Parallelization(Mode = ParallelMode.None)]
