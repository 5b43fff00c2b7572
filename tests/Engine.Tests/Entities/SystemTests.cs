/*
 * Checks in which order reactive systems, features and command systems do their work, how they go
 * on after a failure, and that steady play allocates no memory. The reactive tests change heights
 * in a shared context and read the turns that a WatchSystem recorded. The other tests let small
 * stages and plants write into lists, whose order is then compared.
 */
using Keepshore.Engine.Entities.Commands;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Tests.Entities.Sample;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Entities;

public sealed class SystemTests
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so creation indices start at 0 each time.
    /// </summary>
    private readonly ForestContext _forest = new();

    /// <summary>
    /// Changes of the height of two trees, a and b: + adds it, = replaces it, - removes it, ! destroys the tree, and | ends a turn.
    /// Then the creation indices of the trees that the systems for added and for removed heights receive.
    /// </summary>
    public static TheoryData<string, string, string> Changes => new()
    {
        { "b+ a+", "1,0", "" },
        { "a+ a= b+", "0,1", "" },
        { "a+ a-", "", "0" },
        { "a+ a- a+", "0", "" },
        { "a+ b+ a!", "1", "0" },
        { "a+ | a=", "0|0", "" },
        { "a+ b+ | a- b- a+", "0,1|0", "|1" },
    };

    [Theory]
    [MemberData(nameof(Changes))]
    public void FiltersTestTheStateWhenTheSystemRuns(string changes, string added, string removed)
    {
        // Tree a has creation index 0 and b has 1, so the result "1,0" for "b+ a+" shows the order
        // of the changes, not of creation.
        var trees = new Dictionary<char, ForestEntity> { ['a'] = _forest.CreateEntity(), ['b'] = _forest.CreateEntity() };
        // The filter sees the state at the time of the update. After "a+ a-" the tree has no
        // height, so this system receives nothing and the one for removals receives 0.
        var addedSystem = new WatchSystem(_forest, tree => tree.HasHeight, ForestMatcher.Height.Added);
        var removedSystem = new WatchSystem(_forest, tree => !tree.HasHeight, ForestMatcher.Height.Removed);
        var (addedTurns, removedTurns) = (new List<string>(), new List<string>());
        // Without trimming, "a+ | a=" would give turns with a space at the edge, and the split
        // below would then yield an empty change without a first character.
        foreach (string turn in changes.Split('|', StringSplitOptions.TrimEntries))
        {
            foreach (string change in turn.Split(' '))
            {
                var tree = trees[change[0]];
                switch (change[1])
                {
                    case '+': tree.AddHeight(1); break;
                    case '=': tree.ReplaceHeight(1); break;
                    case '-': tree.RemoveHeight(); break;
                    // A destroyed tree still reaches the system for removals, as "a+ b+ a!"
                    // expects 0 there.
                    case '!': tree.Destroy(); break;
                }
            }
            addedTurns.Add(Run(addedSystem));
            removedTurns.Add(Run(removedSystem));
        }
        Assert.Equal(added, string.Join("|", addedTurns));
        // Empty turns at the end are cut off, so "a+ | a=" gives no text at all, while an empty
        // turn before a filled one stays, as in "|1".
        Assert.Equal(removed, string.Join("|", removedTurns).TrimEnd('|'));

        static string Run(WatchSystem system)
        {
            // Cleared first, so the result covers this update alone; it is empty if the system
            // received nothing.
            system.Turns.Clear();
            system.Update();
            return string.Join(";", system.Turns);
        }
    }

    [Fact]
    public void ChangesDuringATurnWaitForTheNextOneEvenIfItFails()
    {
        var system = new WatchSystem(_forest, _ => true, ForestMatcher.Height.Added);
        var tree = _forest.CreateEntity();
        var other = _forest.CreateEntity();
        tree.AddHeight(1);
        // Removes itself first, so only one turn fails. The other tree changes while that turn is
        // running and therefore belongs to the next.
        system.OnTurn = () =>
        {
            system.OnTurn = null;
            other.AddHeight(2);
            throw new InvalidOperationException();
        };
        Assert.Throws<InvalidOperationException>(system.Update);
        system.Update();
        // This update must add no turn: neither the tree of the failed turn nor the other one
        // comes back.
        system.Update();

        Assert.Equal(["0", "1"], system.Turns);
        // Only the context still retains it.
        Assert.Equal(1, tree.RetainCount);
    }

    [Fact]
    public void AFeatureRunsItsSystemsInOrderAndContinuesAfterAFailure()
    {
        var log = new Log();
        // The stages and the log write into one list, so the comparison also covers where the
        // failure is reported.
        var lines = new List<string>();
        using var _ = log.Entries.Subscribe(entry => lines.Add(entry.Text));
        var root = new Feature("root", log);
        // The nested feature gets no log of its own, yet the failure inside it is expected in the
        // log of the root, between "a" and "b".
        root.Add(new Stage("a", lines)).Add(new Feature("nested").Add(new Stage("broken", lines)).Add(new Stage("b", lines))).Add(new Stage("c", lines));
        root.Initialize();
        root.Update();
        root.Cleanup();

        Assert.Equal(
            ["a starts", "broken starts", "b starts", "c starts", "a", "[Stage] InvalidOperationException: broken", "b", "c", "a cleans",
                "broken cleans", "b cleans", "c cleans"],
            lines);
    }

    [Fact]
    public void CommandsRunInOrderAndNewOnesWaitForTheNextStep()
    {
        var buffer = new CommandBuffer();
        var system = new Planting(buffer);
        buffer.Add(new Plant("oak"));
        buffer.Add(new Plant("fir"));
        system.Update();
        // The oak adds its seed during this step, and the seed has to wait even though the fir was
        // still to come.
        Assert.Equal(["oak", "fir"], system.Planted);
        system.Update();
        Assert.Equal(["oak", "fir", "seed of oak"], system.Planted);
    }

    [Fact]
    public void AFailedCommandOnlyDelaysTheOnesAfterIt()
    {
        var buffer = new CommandBuffer();
        var system = new Planting(buffer);
        foreach (string kind in new[] { "oak", "weed", "fir" })
            buffer.Add(new Plant(kind));
        Assert.Throws<InvalidOperationException>(system.Update);
        system.Update();
        // The weed throws after the oak has been planted. The next step drops the weed, goes on
        // with the fir and then runs the seed, which was waiting by then.
        Assert.Equal(["oak", "fir", "seed of oak"], system.Planted);
    }

    [Fact]
    public void SteadyPlayAllocatesNothing()
    {
        var systems = new Feature("all").Add(new ForestEventSystems(_forest)).Add(new ForestCleanupSystems(_forest));
        for (int i = 0; i < 200; i++)
            _forest.CreateEntity().AddHeight(i);
        float sum = 0;
        // Gives the height event a listener, so that delivery is measured too; the final check of
        // the sum proves that it was called.
        _forest.CreateEntity().SubscribeAnyHeight((_, metres) => sum += metres);
        var trees = _forest.GetGroup(ForestMatcher.Height);
        // First all lists have to grow to their final size.
        for (int i = 0; i < 500; i++)
            Play();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 50; i++)
            Play();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.NotEqual(0, sum);

        void Play()
        {
            // Replacing a height keeps the tree in the group, so the loop can do it; the sapling,
            // which joins the group, is created only afterwards.
            foreach (var tree in trees)
                tree.ReplaceHeight(tree.Height.Metres + 1);
            var sapling = _forest.CreateEntity();
            sapling.AddHeight(0);
            // Together with the new entity and its height, this mark brings creation, events and
            // cleanup into each measured round.
            sapling.IsFelled = true;
            systems.Update();
            systems.Cleanup();
        }
    }

    private sealed class Stage(string name, List<string> lines) : IInitializeSystem, IUpdateSystem, ICleanupSystem
    {
        public void Initialize() => lines.Add($"{name} starts");

        public void Update()
        {
            // Throws before writing its line, so a failed update appears only through the log.
            // Starting and cleaning still work under this name.
            if (name == "broken")
                throw new InvalidOperationException(name);
            lines.Add(name);
        }

        public void Cleanup() => lines.Add($"{name} cleans");
    }

    private readonly record struct Plant(string Kind);

    private sealed class Planting(CommandBuffer buffer) : CommandSystem<Plant>(buffer)
    {
        /// <summary>
        /// The same buffer that the base class reads, kept here so that a running command can add
        /// another.
        /// </summary>
        private readonly CommandBuffer _buffer = buffer;

        public List<string> Planted { get; } = [];

        protected override void Execute(Plant command)
        {
            if (command.Kind == "weed")
                throw new InvalidOperationException();
            Planted.Add(command.Kind);
            if (command.Kind == "oak")
                _buffer.Add(new Plant("seed of oak"));
        }
    }
}
