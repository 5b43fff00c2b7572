using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios;

/// <summary>Base of scripts that sail to islands and fight there.</summary>
internal abstract class SailorScenario(PreparedGame? stage = null) : BuilderScenario(stage)
{
    protected const string Coins = GameConfig.REGULAR_COINS;

    protected long CoinCount => Purse.GetAmount(Coins);
    private Captain Captain => new(Player, () => Services);
    protected IBattleController Battle => Services.Get<IBattleController>();

    /// <summary>Sails to the next island: along the pier and over the map.</summary>
    /// <param name="shot">Part of the names of the pictures.</param>
    protected void Sail(string shot)
    {
        OpenMap();
        Shot($"map-{shot}");
        Player.Press(Services.Get<UiBattleActivateMapView>().buttonBattleActivateMap.Object);
        Player.WaitUntil(() => Scenes.IsTravelLevel, "the island");
        Player.Wait(1.2f);
        Shot($"keep-{shot}");
        Arrive(Scenes.GetLastLevelName);
        Player.Wait(1);
    }

    /// <summary>Opens the map at the end of the pier.</summary>
    protected void OpenMap()
    {
        var start = Services.Get<UiBattleActivateView>();
        Player.WalkTo(0, -36);
        Player.WaitUntil(start.IsShow, "the button to sail");
        Player.Wait(.5f);
        Player.Press(start.buttonBattleActivateTravel.Object);
        Player.WaitUntil(Services.Get<UiBattleActivateMapView>().IsShow, "the map");
        Player.Wait(.8f);
    }

    /// <summary>Fights beside the soldiers until the battle is over or <paramref name="isEnough"/> returns true, and takes pictures.</summary>
    protected void Fight(string shot, Func<bool> isEnough)
    {
        int turn = 0;
        Captain.Fight(() =>
        {
            if (++turn % 12 == 6)
                Shot($"fight-{shot}-{turn}");
            return isEnough();
        });
    }

    /// <summary>Leaves the result of a battle, and checks the coins that it pays.</summary>
    protected void TakeReward(UiBattleResultBase window, string shot, int islandIndex, int stars)
    {
        Player.WaitUntil(window.IsShow, "the reward");
        Player.Wait(2.5f);
        Shot(shot);
        long coins = CoinCount;
        Player.Press(() => window.Result.buttonClose.Object, "the button that leaves the result");
        Check(CoinCount == coins + PaidFor(islandIndex, stars), $"{stars} stars on island {islandIndex + 1} have paid {CoinCount - coins}");
    }

    protected long PaidFor(int islandIndex, int stars)
        => Services.Get<GameConfig>().GetIslandsTableData().GetRewardByStarsCount(islandIndex, stars).Where(static reward => reward.Id == Coins)
            .Sum(static reward => reward.Amount);

    /// <summary>Wins the next island and comes home.</summary>
    protected void Conquer(string shot)
    {
        Sail(shot);
        Fight(shot, static () => false);
        Check(Battle.Outcome == BattleOutcome.Won, "The island is too strong");
        Shot($"victory-{shot}");
        Player.Wait(1.5f);
        Shot("feast");
        Captain.Capture();
        foreach (string moment in (string[])["capture-1", "capture-2", "capture-3", "capture-4"])
        {
            Player.Wait(.8f);
            Shot(moment);
        }
        TakeReward(Services.Get<UiVictoryView>(), $"reward-{shot}", Scenes.LastLevelIndex, stars: 3);
        WatchNextIslandOpen();
        Arrive(SceneNames.Home);
    }

    private void WatchNextIslandOpen()
    {
        var (map, window) = (Services.Get<UiMap2DView>(), Services.Get<UiBattleActivateMapView>());
        Player.WaitUntil(map.IsShow, "the map");
        for (int i = 0; Scenes.IsTravelLevel && !window.IsShow(); i++)
        {
            Player.Wait(.7f);
            Shot($"next-{i}");
        }
        if (!Scenes.IsTravelLevel)
            return;
        Player.Wait(.7f);
        Shot("next-choice");
        Player.Press(window.homeBtn.Object);
    }
}
