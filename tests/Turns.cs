using Xunit;
using Xunit.Sdk;
using Xunit.v3;

// Some things belong to the process, such as the latest level's contexts and the log of failed streams.
[assembly: Parallelization(Mode = ParallelMode.None)]
[assembly: TestCaseOrderer<Keepshore.Tests.Turns>]

namespace Keepshore.Tests;

/// <summary>
/// Several processes run the same tests at once: each takes the next test that no other has taken, so all end together.
/// They share the folder that <c>KEEPSHORE_TURNS</c> names. Without it one process runs everything.
/// </summary>
public sealed class Turns : ITestCaseOrderer
{
    private static readonly string? Folder = Environment.GetEnvironmentVariable("KEEPSHORE_TURNS");

    public IReadOnlyCollection<T> OrderTestCases<T>(IReadOnlyCollection<T> testCases) where T : notnull, ITestCase
        => Folder is null ? testCases : [.. testCases.Where(static test => Take(Path.Combine(Folder, test.UniqueID)))];

    private static bool Take(string turn)
    {
        try
        {
            using var taken = new FileStream(turn, FileMode.CreateNew);
            return true;
        }
        catch (IOException) when (File.Exists(turn))
        {
            return false;
        }
    }
}
