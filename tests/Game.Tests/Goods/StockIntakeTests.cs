/*
 * Lets the hero fill a stock of the test's own through a trigger zone that the constructor adds to
 * the scene after arrival. Goods reach the stock from his purse or piece by piece from his back,
 * and each test compares what the stock gained with what he has left. xUnit creates the class anew
 * for each case, so none inherits another's stock.
 */
using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Goods.Piles;
using Xunit;

namespace Keepshore.Game.Tests.Goods;

/// <summary>The hero fills a stock while he stands in its zone. No unit is lost or duplicated.</summary>
public sealed class StockIntakeTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly Stock _stock = new() { Capacity = static good => good == "Wood" ? 30 : 10 };
    private readonly TriggerZone _zone = new();

    public StockIntakeTests()
    {
        _game.Arrive();
        var zone = new SceneObject("Intake", new TriggerVolume(Shape.Box(new Vector3(3))), _zone, new StockIntake(_stock, "Wood", "Grain"));
        _game.Loop.Scene.Add(zone).Transform.Position = new Vector3(0, 0, -18);
    }

    private CharacterView Hero => _game.Get<ICharactersController>().PlayerMain!;

    [Fact]
    public void AnEmptiedPursePaysNothingMore()
    {
        _game.Give("Wood", 20);
        _game.WalkTo(0, -18);
        _game.StepUntil(() => _stock["Wood"] >= 3, "the first logs");
        long left = _game.GetAmount("Wood");
        // The purse is emptied while logs are still being paid in. The stock must end at exactly
        // 20 - left, the amount that had left the purse by then.
        _game.Set(("Wood", 0));
        _game.Wait(3);
        Assert.Equal((20 - left, 0), (_stock["Wood"], _game.GetAmount("Wood")));
    }

    /// <summary>The stock holds ten units of grain.</summary>
    [Theory]
    [InlineData("1 1 1 1 1", 7, 10, "1 1")]
    [InlineData("2 2 2", 7, 9, "2 2")]
    [InlineData("1 1 5", 8, 10, "5")]
    [InlineData("5 1 1", 8, 8, "5 1 1")]
    public void WholePiecesThatFitAreTakenFromTheHerosBack(string carried, long before, long after, string left)
    {
        // Pieces go whole and in the order gathered. With 7 in stock, one piece of 2 makes 9, and
        // a second would make 11. A first piece of 5 that doesn't fit onto 8 also holds back the
        // ones behind it.
        _stock.Add("Grain", before);
        Hero.Blackboard.MaxStack.Value = 5;
        foreach (string amount in carried.Split(' '))
            Hero.Gather(_game.MakeAmount("Grain", long.Parse(amount)), Hero.Transform.Position);
        _game.WalkTo(0, -18);
        _game.Wait(2);
        Assert.Equal((after, left), (_stock["Grain"], string.Join(' ', Hero.Stack.Select(static piece => piece.currencyAmount!.Amount))));

        _stock.Take("Grain", after);
        _game.StepUntil(() => _stock["Grain"] > 0, "the rest, for which he only has to stay");
    }

    public void Dispose() => _game.Dispose();
}
