/*
 * Checks that gained experience raises the player's level, reports each change and survives a
 * restart.
 */
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class PlayerServiceTests
{
    [Fact]
    public void TheLevelRisesStepByStepAndIsKept()
    {
        using var game = new GameFixture();
        game.Arrive();
        // Level 2 costs 100 and level 3 another 200.
        game.Get<GameConfig>().GetLevelsConfigData().XpLevels = [0, 100, 200];
        var service = game.Get<IPlayerService>();
        var (levels, updates) = (new List<int>(), new List<OnXpUpdateData>());
        service.OnLevelUp.Subscribe(levels.Add);
        service.OnXpUpdate.Subscribe(updates.Add);

        Gain("RegularCoins", 500);
        Gain("Experience", 50);
        // The coins must not cause an update, so the list holds only the one from the experience.
        Assert.Equal([new OnXpUpdateData(50, 100)], updates);
        Assert.Empty(levels);

        Gain("Experience", 300);
        Assert.Equal([2, 3], levels);
        // The total of 350 pays 100 and 200 for two levels at once and leaves 50. One gain gives
        // one update, however many levels it brings.
        Assert.Equal([new OnXpUpdateData(50, 100), new OnXpUpdateData(50, 200)], updates);
        Assert.Equal(3, game.Save.PlayerLevel);

        game.Restart();
        game.Arrive();
        // The service is fetched again because the restarted game has its own.
        Assert.Equal((3, 350), (game.Get<IPlayerService>().Player.Level.CurrentValue, game.Get<IPlayerService>().Player.Xp.CurrentValue));

        void Gain(string id, long amount) => game.Get<ICurrencyController>().AddCurrency(new CurrencyAmount(game.Get<GameConfig>().GetCurrencyData(id), amount));
    }
}
