/*
 * Gives experience to a player whose level table is replaced by a short one, and records the level
 * and experience events before checking the saved state after a restart.
 */
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Levels;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

public sealed class PlayerServiceTests
{
    [Fact]
    public void LevelsRiseOneByOneAndAreSaved()
    {
        using var game = new GameFixture();
        game.Arrive();
        // The entries are steps, not totals: level 2 takes 100 and level 3 another 200, so 350 in
        // all leaves 50.
        game.Get<GameConfig>().GetLevelsConfigData().XpLevels = [0, 100, 200];
        var service = game.Get<IPlayerService>();
        var (levels, updates) = (new List<int>(), new List<OnXpUpdateData>());
        service.OnLevelUp.Subscribe(levels.Add);
        service.OnXpUpdate.Subscribe(updates.Add);

        game.Give("RegularCoins", 500);
        game.Give("Experience", 50);
        // The coins given before cause no experience update.
        Assert.Equal([new OnXpUpdateData(50, 100)], updates);
        Assert.Empty(levels);

        game.Give("Experience", 300);
        // One gain that crosses two levels reports both, but sends a single experience update.
        Assert.Equal([2, 3], levels);
        // At the last level, the bound is the experience from the previous level to this one.
        Assert.Equal([new OnXpUpdateData(50, 100), new OnXpUpdateData(50, 200)], updates);
        Assert.Equal(3, game.Save.PlayerLevel);

        game.Restart();
        game.Arrive();
        Assert.Equal((3, 350), (game.Get<IPlayerService>().Player.Level.CurrentValue, game.Get<IPlayerService>().Player.Xp.CurrentValue));
    }
}
