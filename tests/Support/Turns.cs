using Xunit;
using Xunit.Sdk;
using Xunit.v3;

// Tests run one after another, since the latest level's contexts and the handler of errors in streams are static.
[assembly: Parallelization(Mode = ParallelMode.None)]
[assembly: TestCaseOrderer<Keepshore.Tests.Turns>]

namespace Keepshore.Tests;

/// <summary>
/// Divides the tests between several processes that run at once: each takes the next test that no other has taken, so all end at about
/// the same time. They mark these tests in the folder that <c>KEEPSHORE_TURNS</c> names. Without it, each process runs all tests.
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
