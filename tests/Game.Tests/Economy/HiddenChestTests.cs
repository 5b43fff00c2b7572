/*
 * Opens three chests in a prepared late game and checks their contents, then restarts to see that
 * the coins still arrive and that the chests stay gone. Open does the walking and returns only
 * when the chest has left the scene.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

public sealed class HiddenChestTests : IDisposable
{
    private readonly GameFixture _game = new(stage: PreparedGame.LateGame);

    [Fact]
    public void EachChestBehindAGateOpensOnce()
    {
        _game.Arrive();
        var before = (Keys: _game.GetAmount("ChestKey"), Gems: _game.GetAmount("Gem"), Tickets: _game.GetAmount("Tickets"));
        Open("ChestMiner", from: new(44, -3));
        Open("ChestWanderer", from: new(-48, -2));
        Open("ChestAngler", from: new(-9, 52));
        // These are sums over the three chests; their coins are checked separately because they
        // arrive later.
        Assert.Equal((before.Keys + 1, before.Gems + 5, before.Tickets + 2),
            (_game.GetAmount("ChestKey"), _game.GetAmount("Gem"), _game.GetAmount("Tickets")));
        Assert.Contains(_game.Save.Skins, static skin => skin.Id == "SkinWanderer");

        // The game is closed before the coins have reached the hero.
        long coins = _game.GetAmount("RegularCoins");
        _game.Restart();
        _game.Arrive();
        // The 400 coins were still under way at the restart, so the restarted game has to pay them
        // out.
        _game.StepUntil(() => _game.GetAmount("RegularCoins") >= coins + 400, "the coins from the chest");
        Assert.DoesNotContain(_game.Loop.Scene.FindAll<CollectableObject>(), static chest => HiddenChests.Positions.ContainsKey(chest.Object.Name));
    }

    public void Dispose() => _game.Dispose();

    private void Open(string name, Vector2 from)
    {
        var chest = _game.Loop.Scene.FindAll<CollectableObject>().First(chest => chest.Object.Name == name).Object;
        // The second number of the start point is the ground's Z, not a height.
        _game.Put(new Vector3(from.X, 0, from.Y));
        _game.Player.WalkTo(chest.Transform.Position, near: 1.5f, shouldStop: () => chest.IsGone);
        _game.StepUntil(() => chest.IsGone, $"{name} to open");
    }
}
