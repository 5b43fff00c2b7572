using Xunit;

// The handler for what fails in a stream belongs to the process, so two games at once would mix up their logs.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
