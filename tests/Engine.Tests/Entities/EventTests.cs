/*
 * Checks that ForestEventSystems collects component changes and delivers them to listeners in
 * Update, not at the moment of the change. The constructor creates the systems before a test
 * touches entities, and callbacks append to _calls, whose order is compared.
 */
using Keepshore.Engine.Tests.Entities.Sample;
using Xunit;

namespace Keepshore.Engine.Tests.Entities;

public sealed class EventTests
{
    private readonly ForestContext _forest = new();
    private readonly ForestEventSystems _events;
    private readonly List<string> _calls = [];

    public EventTests() => _events = new ForestEventSystems(_forest);

    /// <summary>
    /// Two height changes end in one delivery with the last value, 2. watcher bloomed and withered
    /// before Update, so "blooms" comes once, for tree. Later, replacing 2 by 2 still raises the
    /// events, and the second Update finds nothing left.
    /// </summary>
    [Fact]
    public void EventsAreRaisedInOrderWithTheLatestValues()
    {
        var tree = _forest.CreateEntity();
        var watcher = _forest.CreateEntity();
        watcher.SubscribeAnyBlooming(_ => _calls.Add("blooms"));
        watcher.SubscribeAnyBloomingRemoved(_ => _calls.Add("withers"));
        watcher.SubscribeAnyHeight((_, metres) => _calls.Add($"any {metres}"));
        tree.SubscribeHeight((_, metres) => _calls.Add($"own {metres}"));
        tree.SubscribeFelled(_ => _calls.Add("felled"));
        tree.IsBlooming = true;
        watcher.IsBlooming = true;
        tree.ReplaceHeight(1);
        tree.ReplaceHeight(2);
        tree.IsFelled = true;
        watcher.IsBlooming = false;
        _events.Update();
        // By the order that the attributes give, then by the name of the component, then as declared.
        Assert.Equal(["felled", "own 2", "any 2", "withers", "blooms"], _calls);

        _calls.Clear();
        tree.ReplaceHeight(2);
        _events.Update();
        _events.Update();
        Assert.Equal(["own 2", "any 2"], _calls);
    }

    /// <summary>
    /// The immediate call depends on the current state: tree does not bloom, so the Blooming
    /// callback stays silent and its Removed counterpart runs.
    /// </summary>
    [Fact]
    public void SubscribingMayCallBackAtOnce()
    {
        var tree = _forest.CreateEntity();
        tree.AddHeight(3.5f);
        tree.SubscribeHeight((_, metres) => _calls.Add($"height {metres}"), invokeOnSubscribe: true);
        tree.SubscribeAnyBlooming(_ => _calls.Add("blooms"), invokeOnSubscribe: true);
        tree.SubscribeAnyBloomingRemoved(_ => _calls.Add("does not bloom"), invokeOnSubscribe: true);
        Assert.Equal(["height 3.5", "does not bloom"], _calls);
    }

    /// <summary>
    /// The listeners are fixed for each entity delivered: b still hears 0 though a has just
    /// disposed it, and c, subscribed meanwhile, starts at 1. Without the check for first, a would
    /// subscribe another c at 1.
    /// </summary>
    [Fact]
    public void ListenerChangesDuringDeliveryApplyFromTheNextEntityOn()
    {
        var first = _forest.CreateEntity();
        var second = _forest.CreateEntity();
        IDisposable? later = null;
        first.SubscribeAnyHeight((entity, _) =>
        {
            _calls.Add($"a{entity.CreationIndex}");
            later?.Dispose();
            if (entity == first)
                second.SubscribeAnyHeight((e, _) => _calls.Add($"c{e.CreationIndex}"));
        });
        later = second.SubscribeAnyHeight((entity, _) => _calls.Add($"b{entity.CreationIndex}"));
        first.AddHeight(1);
        second.AddHeight(1);
        _events.Update();
        Assert.Equal(["a0", "b0", "a1", "c1"], _calls);
    }

    /// <summary>
    /// The destroyed entity's object is reused and gets the same callback, so old must not act on
    /// the new life; otherwise its Dispose would end own and the height would go unheard. Ending
    /// the last subscription removes the listener component, and a second Dispose changes nothing.
    /// </summary>
    [Fact]
    public void ASubscriptionEndsWithItsEntity()
    {
        var tree = _forest.CreateEntity();
        OnForestHeight callback = (_, metres) => _calls.Add($"{metres}");
        var old = tree.SubscribeHeight(callback);
        tree.Destroy();
        Assert.Same(tree, _forest.CreateEntity());
        var own = tree.SubscribeHeight(callback);
        old.Dispose();
        tree.AddHeight(1);
        _events.Update();
        Assert.Equal(["1"], _calls);

        own.Dispose();
        own.Dispose();
        Assert.False(tree.HasHeightListener);
    }
}
