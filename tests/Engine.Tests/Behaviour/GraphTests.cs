/*
 * Runs behaviour graphs in a game loop and compares the order in which their tasks are set up,
 * started, stepped and stopped. Each graph belongs to a GraphOwner in the scene; its tasks write
 * to the shared list _calls, and its conditions read _flags, which a test changes between steps.
 * Run only starts a graph: its tasks are called from the next step of the loop on.
 */
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Xunit;
using static Keepshore.Engine.Behaviour.Graph;

namespace Keepshore.Engine.Tests.Behaviour;

public sealed class GraphTests
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly List<string> _calls = [];
    private readonly HashSet<string> _flags = [];

    /// <summary>A graph, the flags that are set or cleared ("3:g" sets g before step 3, "3:-g" clears it), and the calls of its tasks in six steps.</summary>
    public static TheoryData<string, string, string> Cases => new()
    {
        { "sequence", "", "set a, +a -a, set b, +b b b b b -b, set a, +a -a" },
        { "sequence fails", "", "set a, +a -a, set x, +x -x" },
        { "selector", "", "set x, +x -x, set a, +a -a" },
        { "parallel", "", "set a, +a -a, set b, +b b b b b -b" },
        { "parallel with failures", "", "set x, +x -x, set !, +! -!, set b, +b b b b b -b" },
        { "repeat", "", "set a, +a -a, +a -a, +a -a, +a -a, +a -a, +a -a" },
        { "guard", "1:g 3:-g", "set b, +b b b -b" },
        { "guard", "", "" },
        { "earlier branch", "", "set l, +l l l l l l l" },
        { "earlier branch", "3:g", "set l, +l l l -l, set e, +e e e e e" },
        { "earlier branch", "2:g 4:-g", "set l, +l l -l, set e, +e e e -e, +l l l l" },
        { "earlier branch fails", "1:g", "set x, +x -x, set l, +l l l l l l l" },
        { "earlier branch fails", "1:g 3:-g 5:g", "set x, +x -x, set l, +l l l l l -l, +x -x, +l l l" },
        { "condition among tasks", "3:g", "set l, +l l l -l, set e, +e e e e e" },
        { "not", "3:g", "set l, +l l l -l" },
    };

    /// <summary>
    /// An example is "earlier branch fails" with "1:g 3:-g 5:g". Step 1 tries x, which fails, and
    /// falls through to l, which runs in steps 1 to 4. Clearing g before step 3 changes nothing, as
    /// x is over. Setting it before step 5 stops l, tries x again and starts l anew for steps 5 and
    /// 6. Neither task is set up a second time.
    /// </summary>
    [Theory]
    [MemberData(nameof(Cases))]
    public void BranchesRunInOrderAndYieldToEarlierOnes(string graph, string flags, string expected)
    {
        var owner = AddOwner(_ => graph switch
        {
            "sequence" => Sequence(Task("a", 1), Task("b", 4), Task("a", 1)),
            "sequence fails" => Sequence(Task("a", 1), Task("x", 1), Task("b", 1)),
            "selector" => Selector(Task("x", 1), Task("a", 1), Task("b", 1)),
            "parallel" => Parallel(Task("a", 1), Task("b", 4)),
            "parallel with failures" => Parallel(Task("x", 1), Task("!", 1), Task("b", 4)),
            "repeat" => Repeat(Task("a", 1)),
            "guard" => When(Is("g"), Task("b", 9)),
            "earlier branch" => Selector(When(Is("g"), Task("e", 9)), Task("l", 9)),
            "earlier branch fails" => Selector(When(Is("g"), Task("x", 1)), Task("l", 9)),
            "condition among tasks" => Selector(Sequence(If(Is("g")), Task("e", 9)), Task("l", 9)),
            "not" => When(Not(If(Is("g"))), Task("l", 9)),
            _ => throw new ArgumentOutOfRangeException(nameof(graph)),
        });
        owner.Run();
        Assert.Empty(_calls);
        for (int step = 1; step <= 6; step++)
        {
            // A flag changes before the step that is to see it. The two characters of "3:" are cut
            // off by position, so a step number must have one digit.
            foreach (string flag in flags.Split(' ').Where(flag => flag.StartsWith($"{step}:", StringComparison.Ordinal)))
                SetOrClear(flag[2..]);
            _loop.Step();
        }
        Assert.Equal(expected.Replace(",", ""), string.Join(' ', _calls));
        // Only the task "!" throws; the exception is logged, that task is stopped and its
        // neighbours in the parallel run on.
        Assert.Equal(graph == "parallel with failures" ? 1 : 0, _loop.Log.ExceptionCount);
    }

    [Fact]
    public void APausedGraphContinuesAndAStoppedOneKeepsOnlyItsVariables()
    {
        var owner = AddOwner(board => Parallel(Task("b", 99), Sequence(Wait(board.Get<float>("Rest")), Do(() => board.Get<int>("Count").Value++))));
        owner.Blackboard.Get<float>("Rest").Value = .1f;
        owner.Run();
        // The wait of .1 s is 6 steps long and ends in the 7th. The 10 paused steps do not count
        // but those before the pause do, so a single step completes it.
        _loop.Step(6);
        Assert.Equal(0, owner.Blackboard.Get<int>("Count").Value);
        owner.Pause();
        _loop.Step(10);
        Assert.Equal(0, owner.Blackboard.Get<int>("Count").Value);
        owner.Run();
        _loop.Step(1);
        Assert.Equal(1, owner.Blackboard.Get<int>("Count").Value);

        owner.Stop();
        Assert.Equal("-b", _calls[^1]);
        int count = _calls.Count;
        _loop.Step(3);
        Assert.Equal(count, _calls.Count);
        owner.Run();
        _loop.Step(8);
        // The variables outlive the stop: the wait still finds its .1 s, and the count goes on
        // from 1 to 2. The setup is not repeated either.
        Assert.Equal(2, owner.Blackboard.Get<int>("Count").Value);
        Assert.Single(_calls, "set");

        owner.Object.Destroy();
        _loop.Step(1);
        Assert.Equal("-b", _calls[^1]);
        // Count was created as an int, so asking for it as a float throws.
        Assert.Throws<InvalidOperationException>(() => owner.Blackboard.Get<float>("Count"));
    }

    [Fact]
    public void ATaskMayRestartItsOwnGraph()
    {
        GraphOwner owner = null!;
        int runs = 0;
        owner = AddOwner(_ => Sequence(
            Do(() => runs++),
            Parallel(Task("b", 99), Do(() =>
            {
                // Stop takes effect in the midst of a step: b is stopped and the sequence must not
                // go on to "never". The third run is not started again, so the graph ends as
                // stopped.
                owner.Stop();
                if (runs < 3)
                    owner.Run();
            })),
            Task("never", 1)));
        owner.Run();
        _loop.Step(10);
        Assert.Equal(3, runs);
        Assert.Equal(GraphState.Stopped, owner.State);
        Assert.Equal("set b +b b -b +b b -b +b b -b", string.Join(' ', _calls));
    }

    private GraphOwner AddOwner(Func<Blackboard, Node> recipe)
        => _loop.Scene.Add(new SceneObject("Worker", new GraphOwner(recipe))).Require<GraphOwner>();

    private Func<bool> Is(string flag) => () => _flags.Contains(flag);

    private RecordedTask Task(string name, int steps) => new(_calls, name, steps);

    private void SetOrClear(string flag)
    {
        if (flag[0] == '-')
            _flags.Remove(flag[1..]);
        else
            _flags.Add(flag);
    }
}
