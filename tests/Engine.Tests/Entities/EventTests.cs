using Keepshore.Engine.Tests.Entities.Sample;
using Xunit;

namespace Keepshore.Engine.Tests.Entities;

public sealed class EventTests
{
    private readonly ForestContext _forest = new();
    private readonly ForestEventSystems _events;
    private readonly List<string> _told = [];

    public EventTests() => _events = new ForestEventSystems(_forest);

    [Fact]
    public void EventsComeInTheirOrderWithTheValuesOfTheTurn()
    {
        var tree = _forest.CreateEntity();
        var watcher = _forest.CreateEntity();
        watcher.SubscribeAnyBlooming(_ => _told.Add("blooms"));
        watcher.SubscribeAnyBloomingRemoved(_ => _told.Add("withers"));
        watcher.SubscribeAnyHeight((_, metres) => _told.Add($"any {metres}"));
        tree.SubscribeHeight((_, metres) => _told.Add($"own {metres}"));
        tree.SubscribeFelled(_ => _told.Add("felled"));
        tree.IsBlooming = true;
        watcher.IsBlooming = true;
        tree.ReplaceHeight(1);
        tree.ReplaceHeight(2);
        tree.IsFelled = true;
        watcher.IsBlooming = false;
        _events.Update();
        Assert.Equal(["felled", "own 2", "any 2", "withers", "blooms"], _told);

        _told.Clear();
        tree.ReplaceHeight(2);
        _events.Update();
        _events.Update();
        Assert.Equal(["own 2", "any 2"], _told);
    }

    [Fact]
    public void SubscribingMayCallAtOnce()
    {
        var tree = _forest.CreateEntity();
        tree.AddHeight(3.5f);
        tree.SubscribeHeight((_, metres) => _told.Add($"height {metres}"), invokeOnSubscribe: true);
        tree.SubscribeAnyBlooming(_ => _told.Add("blooms"), invokeOnSubscribe: true);
        tree.SubscribeAnyBloomingRemoved(_ => _told.Add("does not bloom"), invokeOnSubscribe: true);
        Assert.Equal(["height 3.5", "does not bloom"], _told);
    }

    [Fact]
    public void ListenersThatChangeDuringDeliveryCountFromTheNextEntityOn()
    {
        var first = _forest.CreateEntity();
        var second = _forest.CreateEntity();
        IDisposable? later = null;
        first.SubscribeAnyHeight((entity, _) =>
        {
            _told.Add($"a{entity.CreationIndex}");
            later?.Dispose();
            if (entity == first)
                second.SubscribeAnyHeight((e, _) => _told.Add($"c{e.CreationIndex}"));
        });
        later = second.SubscribeAnyHeight((entity, _) => _told.Add($"b{entity.CreationIndex}"));
        first.AddHeight(1);
        second.AddHeight(1);
        _events.Update();
        Assert.Equal(["a0", "b0", "a1", "c1"], _told);
    }

    [Fact]
    public void ASubscriptionBelongsToOneLifeOfItsEntity()
    {
        var tree = _forest.CreateEntity();
        OnForestHeight callback = (_, metres) => _told.Add($"{metres}");
        var old = tree.SubscribeHeight(callback);
        tree.Destroy();
        Assert.Same(tree, _forest.CreateEntity());
        var own = tree.SubscribeHeight(callback);
        old.Dispose();
        tree.AddHeight(1);
        _events.Update();
        Assert.Equal(["1"], _told);

        own.Dispose();
        own.Dispose();
        Assert.False(tree.HasHeightListener);
    }
}
