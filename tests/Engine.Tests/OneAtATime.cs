using Xunit.Sdk;
using Xunit.v3;

// The handler for what fails in a stream belongs to the process, so two games at once would mix up their logs.
[assembly: Parallelization(Mode = ParallelMode.None)]
