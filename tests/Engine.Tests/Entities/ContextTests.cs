/*
 * Exercises a ForestContext from the creation of entities to their destruction: groups and indices
 * that follow component changes, reuse of entities and components, events around Destroy, cloning
 * and the unique flag. The constructor adds the indices before a test creates entities, so that
 * lookups such as GetEntityWithName work. xUnit makes a new instance of the class for each test,
 * so creation indices start at 0 again.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Tests.Entities.Sample;
using Xunit;

namespace Keepshore.Engine.Tests.Entities;

public sealed class ContextTests
{
    private readonly ForestContext _forest = new();

    public ContextTests() => _forest.AddEntityIndices();

    /// <summary>
    /// The new group lists tall before named, in order of creation, though named got its component
    /// first. An entity that starts to match later goes to the end: felled was created first but
    /// comes last on its return.
    /// </summary>
    [Fact]
    public void AGroupContainsTheMatchingEntitiesInOrder()
    {
        var felled = _forest.CreateEntity();
        var tall = _forest.CreateEntity();
        var named = _forest.CreateEntity();
        named.AddName("oak");
        tall.AddHeight(5);
        var group = _forest.GetGroup(ForestMatcher.AnyOf(ForestMatcher.Height, ForestMatcher.Name).AndNoneOf(ForestMatcher.Felled));
        felled.AddHeight(9);
        felled.IsFelled = true;
        Assert.Equal([tall, named], Members(group));

        felled.IsFelled = false;
        Assert.Equal([tall, named, felled], Members(group));

        tall.RemoveHeight();
        named.Destroy();
        Assert.Equal([felled], Members(group));
        Assert.Same(felled, group.GetSingleEntity());
        // Matchers with the same components in another order count as equal, so GetGroup returns
        // the existing group.
        Assert.Same(group, _forest.GetGroup(ForestMatcher.AnyOf(ForestMatcher.Name, ForestMatcher.Height).AndNoneOf(ForestMatcher.Felled)));

        tall.AddHeight(1);
        Assert.Throws<EntityException>(group.GetSingleEntity);
    }

    /// <summary>
    /// In its first step the loop destroys second and creates a fourth entity. Neither is walked: a
    /// removed entity is skipped, and a new one is not part of a loop already running.
    /// </summary>
    [Fact]
    public void AnIterationOverAGroupSkipsRemovedAndNewEntities()
    {
        var first = CreateBlooming();
        var second = CreateBlooming();
        var third = CreateBlooming();
        var walked = new List<ForestEntity>();
        foreach (var entity in _forest.GetGroup(ForestMatcher.Blooming))
        {
            walked.Add(entity);
            if (entity != first)
                continue;
            second.Destroy();
            CreateBlooming();
        }
        Assert.Equal([first, third], walked);

        ForestEntity CreateBlooming()
        {
            var entity = _forest.CreateEntity();
            entity.IsBlooming = true;
            return entity;
        }
    }

    /// <summary>
    /// A berth number leads to one entity, a pier to a collection. Count reaches 0 only if the
    /// cleanup destroys two entities for different reasons, the one with a berth and the felled
    /// one.
    /// </summary>
    [Fact]
    public void AComponentMayHaveSeveralIndicesAndAContextSeveralCleanups()
    {
        var harbour = new HarbourContext();
        harbour.AddEntityIndices();
        var berth = harbour.CreateEntity();
        berth.AddBerth(7, 2);
        Assert.Same(berth, harbour.GetEntityWithBerthNumber(7));
        Assert.Equal([berth], harbour.GetEntitiesWithBerthPier(2));

        harbour.CreateEntity().IsFelled = true;
        new HarbourCleanupSystems(harbour).Cleanup();
        Assert.Equal(0, harbour.Count);
    }

    /// <summary>
    /// firs is taken while it is empty and later gains and loses tree, so the returned collection
    /// is live. A name belongs to one entity: rival's AddName throws, and destroying rival must not
    /// take tree's entry out of the index.
    /// </summary>
    [Fact]
    public void IndicesFollowReplacedAndRemovedKeys()
    {
        var firs = _forest.GetEntitiesWithKind("fir");
        var tree = _forest.CreateEntity();
        tree.AddName("a");
        tree.AddKind("oak");
        tree.ReplaceName("b");
        tree.ReplaceKind("fir");
        Assert.Null(_forest.GetEntityWithName("a"));
        Assert.Same(tree, _forest.GetEntityWithName("b"));
        Assert.Equal([tree], firs);

        var rival = _forest.CreateEntity();
        Assert.Throws<EntityException>(() => rival.AddName("b"));
        rival.Destroy();
        Assert.Same(tree, _forest.GetEntityWithName("b"));

        tree.Destroy();
        Assert.Null(_forest.GetEntityWithName("b"));
        Assert.Empty(firs);
    }

    /// <summary>
    /// Destroying handlers still see the components and may change them; the flag set there is
    /// removed with the rest, and the nested Destroy has no effect. For each removal the group
    /// hears first and gets the component as an argument, since tree.HasHeight is already false.
    /// Destroyed comes last, on a disabled entity without components.
    /// </summary>
    [Fact]
    public void DestroyRaisesEventsBeforeAndAfterRemovingTheComponents()
    {
        var calls = new List<string>();
        var tree = _forest.CreateEntity();
        tree.AddHeight(3);
        tree.AddFruits(["apple"], 2);
        var fruits = tree.Fruits;
        tree.Destroying += entity =>
        {
            tree.IsFelled = true;
            tree.Destroy();
            calls.Add($"before: {tree.Height.Metres} {tree.IsFelled}");
        };
        _forest.GetGroup(ForestMatcher.Height).Removed += (_, component) => calls.Add($"left: {((HeightComponent)component!).Metres} {tree.HasHeight}");
        tree.ComponentRemoved += (_, component) => calls.Add($"removed: {component.GetType().Name}");
        tree.Destroyed += entity => calls.Add($"after: {entity.IsEnabled} {tree.HasFruits}");
        tree.Destroy();
        tree.Destroy();

        Assert.Equal(
            ["before: 3 True", "left: 3 False", "removed: HeightComponent", "removed: FruitsComponent", "removed: FelledComponent",
                "after: False False"], calls);
        Assert.Equal(1, fruits.DisposeCount);
        Assert.Equal(0, _forest.Count);
    }

    /// <summary>
    /// The actions share two entities, and the last asserts check that failed calls left no trace:
    /// gone has no height, and tree's is still 1, not 2. The key is the message shown if an action
    /// does not throw an EntityException.
    /// </summary>
    [Fact]
    public void InvalidOperationsThrow()
    {
        var tree = _forest.CreateEntity();
        tree.AddHeight(1);
        var gone = _forest.CreateEntity();
        gone.Destroy();
        var errors = new Dictionary<string, Action>
        {
            ["add twice"] = () => tree.AddHeight(2),
            ["get what is not there"] = () => _ = tree.Name,
            ["remove what is not there"] = tree.RemoveName,
            ["add to a gone entity"] = () => gone.AddHeight(1),
            ["replace on a gone entity"] = () => gone.ReplaceHeight(1),
            ["flag a gone entity"] = () => gone.IsFelled = true,
            ["unknown index"] = () => _forest.GetIndex<IEntityIndex>(9),
            ["copy over an existing component"] = () => tree.CopyTo(tree),
        };
        foreach (var (name, action) in errors)
            Assert.True(Record.Exception(action) is EntityException, name);
        Assert.False(gone.HasHeight);
        Assert.Equal(1, tree.Height.Metres);
    }

    /// <summary>
    /// Replacing a component releases made, and the next AddFruits hands it out again with its old
    /// names cleared: "plum" without "pear". A lent component stays the caller's and must not be
    /// handed out.
    /// </summary>
    [Fact]
    public void OwnedComponentsAreReusedButLentOnesAreNot()
    {
        var first = _forest.CreateEntity();
        first.AddFruits(["pear"], 7);
        var made = first.Fruits;
        first.ReplaceFruits([], 0);
        Assert.NotSame(made, first.Fruits);

        var second = _forest.CreateEntity();
        second.AddFruits(["plum"], 1);
        Assert.Same(made, second.Fruits);
        Assert.Equal(["plum"], second.Fruits.Names);

        var lent = new FruitsComponent();
        second.Replace(ForestComponentsLookup.Fruits, lent, isLent: true);
        second.RemoveFruits();
        // One try would prove little, as it may return made, which lent has just replaced.
        for (int i = 0; i < 3; i++)
        {
            var other = _forest.CreateEntity();
            other.AddFruits([], i);
            Assert.NotSame(lent, other.Fruits);
        }
    }

    /// <summary>
    /// The creation indices trace the reuse: tree starts as 0, the entity made while owner retains
    /// tree is 1, and after Release tree comes back as 2.
    /// </summary>
    [Fact]
    public void AnEntityIsReusedOnlyWhenNothingRetainsIt()
    {
        var owner = new object();
        var tree = _forest.CreateEntity();
        tree.Retain(owner);
        tree.Destroy();
        Assert.Throws<EntityException>(() => tree.Retain(owner));
        Assert.NotSame(tree, _forest.CreateEntity());

        tree.Release(owner);
        Assert.Same(tree, _forest.CreateEntity());
        Assert.Equal(2, tree.CreationIndex);

        _forest.Reset();
        Assert.Equal(0, _forest.CreateEntity().CreationIndex);
    }

    /// <summary>
    /// The index array covers the whole range of components, yet the clone has no listener. Its
    /// Names are equal but held in another list, so a change to one entity's list does not show in
    /// the other.
    /// </summary>
    [Fact]
    public void ACloneHasItsOwnListsAndNoListeners()
    {
        var tree = _forest.CreateEntity();
        tree.AddFruits(["apple"], 2);
        tree.AddHeight(4);
        tree.IsBlooming = true;
        tree.SubscribeHeight((_, _) => { });
        var clone = _forest.CloneEntity(tree, false, [.. Enumerable.Range(0, ForestComponentsLookup.TotalComponents)]);

        Assert.Equal((4, 2, true, false), (clone.Height.Metres, clone.Fruits.Weight, clone.IsBlooming, clone.HasHeightListener));
        Assert.Equal(tree.Fruits.Names, clone.Fruits.Names);
        Assert.NotSame(tree.Fruits.Names, clone.Fruits.Names);
    }

    /// <summary>
    /// Setting the flag creates an entity if none carries it; setting it again adds no second. With
    /// two carriers the getter throws, so other gives up the flag before the context clears it,
    /// which destroys tree.
    /// </summary>
    [Fact]
    public void TheContextExposesTheEntityWithAUniqueFlag()
    {
        Assert.Null(_forest.BloomingEntity);
        _forest.IsBlooming = true;
        var tree = _forest.BloomingEntity!;
        _forest.IsBlooming = true;
        Assert.Equal(1, _forest.Count);

        var other = _forest.CreateEntity();
        other.IsBlooming = true;
        Assert.Throws<EntityException>(() => _forest.BloomingEntity);
        other.IsBlooming = false;
        _forest.IsBlooming = false;
        Assert.False(tree.IsEnabled);
    }

    [Fact]
    public void TextsContainTheNamesOfComponents()
    {
        var tree = _forest.CreateEntity();
        tree.AddHeight(1);
        tree.IsFelled = true;
        Assert.Equal("Entity_0(Height, Felled)", tree.ToString());
        // Components print in an order of their own, not as passed: Felled was given first.
        Assert.Equal("AllOf(Height, Felled).NoneOf(Name)",
            ForestMatcher.AllOf(ForestMatcher.Felled, ForestMatcher.Height).AndNoneOf(ForestMatcher.Name).ToString());
    }

    private static List<ForestEntity> Members(Group<ForestEntity> group)
    {
        var members = new List<ForestEntity>();
        group.GetEntities(members);
        return members;
    }
}
