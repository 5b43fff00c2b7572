using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Missions;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Progression;

/// <summary>The arrow on the way to a level of the castle, which costs 700 coins and 220 logs.</summary>
public sealed class ArrowTests : IDisposable
{
    private const int CastleMissionIndex = 25;

    private readonly GameFixture _game = new(stage: PreparedGame.SecondChapter);

    public ArrowTests()
    {
        _game.Arrive();
        _game.Get<IMissionsController>().SetNewMissionIndexDebug(CastleMissionIndex);
        _game.StepUntil(() => Target is not null, "the arrow");
    }

    private Mission Mission => _game.Get<IMissionsController>().CurrentMission!;
    private SceneObject? Target => _game.Loop.Scene.Find<TargetIndicatorBase>()?.Object.Parent;

    public void Dispose() => _game.Dispose();

    /// <summary>Many players found the board only by chance, although its orders pay more than the tent.</summary>
    [Fact]
    public void TheArrowLeadsToAnOrderThatBringsTheCoins()
    {
        var (tent, orders) = (_game.Get<IBuildingsProvider>().GetTradeTent()!, _game.Get<IMarketOrdersService>());
        var board = tent.Building.Object.Require<OcMarketOrders>().ActivateTriggerZone.Object;
        var pile = tent.BuildingCollectionZone.Data;
        orders.Clear();
        foreach (string good in (string[])["Stone", "Wood"])
            orders.Enqueue([new OrderCurrencyVo { Id = good, Amount = 5 }], [new OrderCurrencyVo { Id = "RegularCoins", Amount = 50 }]);

        Assert.False(LeadsToBoard(coins: 0, stone: 4, logs: 0));
        Assert.True(LeadsToBoard(coins: 0, stone: 5, logs: 0));
        // The castle needs the logs.
        Assert.False(LeadsToBoard(coins: 0, stone: 0, logs: 220));
        Assert.True(LeadsToBoard(coins: 0, stone: 0, logs: 225));
        Assert.False(LeadsToBoard(coins: 700, stone: 5, logs: 0));
        // More coins than the order pays lie ready.
        pile.Stock.Add("RegularCoins", 600);
        Assert.False(LeadsToBoard(coins: 0, stone: 5, logs: 0));
        Assert.Equal(pile.CollectTriggerZone.Object, Target);

        bool LeadsToBoard(long coins, long stone, long logs)
        {
            _game.Set(("RegularCoins", coins), ("Stone", stone), ("Wood", logs), ("Planks", 0));
            _game.Wait(3);
            // The panel shows the same way when the player presses the missing coins.
            Assert.True(coins > 0 || Mission.FindSource(_game.MakeAmount("RegularCoins", 700)) == Target);
            return Target == board;
        }
    }

    /// <summary>The last coins of the pile are still flying to him then.</summary>
    [Fact]
    public void TheArrowLeadsFromThePileStraightToThePrice()
    {
        var pile = _game.Get<IBuildingsProvider>().GetTradeTent()!.BuildingCollectionZone.Data;
        var mark = pile.CollectTriggerZone;
        _game.Get<IMarketOrdersService>().Clear();
        pile.Stock.Add("RegularCoins", 300);
        _game.Set(("RegularCoins", 400), ("Wood", 220));
        _game.StepUntil(() => Target == mark.Object, "the arrow at the pile");
        _game.Get<HeroStance>().Put(mark.Transform.Position);
        _game.StepUntil(() => Target != mark.Object, "the next place");
        Assert.Equal(_game.Get<IMissionsController>().PaidMark!.Object, Target);
    }

    /// <summary>The hero partly follows the arrow and partly strays. Meanwhile, others fell trees, fill piles and buy.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void TheArrowDoesNotTurnBackAtOnce(int seed)
    {
        // Time after which a player no longer says that the arrow changes its mind, and the duration of each walk, in seconds.
        const double Soon = 5, WalkTime = 6;
        _game.Set(("RegularCoins", 300), ("Wood", 10), ("Planks", 0), ("Stone", 0));
        var random = new Random(seed);
        var visits = new List<(SceneObject Target, double Since)>();
        for (int walk = 0; walk < 24; walk++)
        {
            var stray = _game.Hero + new Vector3(random.Next(-15, 15), 0, random.Next(-15, 15));
            var goal = walk % 6 < 3 ? stray : Target?.Transform.Position ?? stray;
            if (_game.Loop.Navigation.Nearest(goal, 3) is not { } place || !_game.Loop.Navigation.HasPath(_game.Hero, place))
                continue;
            double end = _game.Loop.Clock.Realtime + WalkTime;
            _game.Player.WalkTo(place, near: 1, () => Note() > end);
            while (Note() < end)
                _game.Step();
        }
        Assert.True(visits.Count > 5);
        var turns = visits.Zip(visits.Skip(1), visits.Skip(2)).Where(static next => next.First.Target == next.Third.Target
            && next.Third.Since - next.Second.Since < Soon);
        Assert.Empty(turns.Select(static turn => $"{turn.First.Target.Name}, {turn.Second.Target.Name} and back after {turn.Third.Since:0.0} s"));

        double Note()
        {
            double now = _game.Loop.Clock.Realtime;
            if (Target is { } target && target != visits.LastOrDefault().Target)
                visits.Add((target, now));
            return now;
        }
    }
}
