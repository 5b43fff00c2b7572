using Keepshore.Engine.Devices;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Battle;

/// <summary>
/// Sails from the pier over the map to the first island and wins it with three stars; loses the second, where he leaves a small army alone, and wins it with
/// more soldiers and the ballista. Restarts during a battle, between a victory and its reward, and once more after that, to check that nothing is lost or paid
/// twice.
/// </summary>
internal sealed class BattleScenario() : SailorScenario(Ready)
{
    private static readonly PreparedGame Ready = PreparedGame.FirstIsland with
    {
        PlayerLevel = 7, Buildings = new(PreparedGame.FirstIsland.Buildings) { ["Castle"] = 3, ["BuildingGateEast"] = 1, ["BuildingQuarry"] = 1,
            ["BuildingBallista"] = 1 }, Purse = new() { [Coins] = 4000, ["Planks"] = 40 },
    };

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Player.WalkTo(0, -31);
        Player.Wait(2);
        Shot("pier");
        LeaveInTheMiddle();
        Conquer("again");
        Player.Wait(1);
        Shot("home");
        LoseTheSecond();
        RaiseTheSquad(level: 6);
        WinTheSecondAndLeaveBeforeItsReward();
    }

    private void LeaveInTheMiddle()
    {
        Sail("first");
        Shot("landing");
        Fight("first", () => Services.Get<IProgressBattleController>().GetCurrentStarsCount() > 0);
        long coins = CoinCount;
        Restart();
        Arrive(SceneNames.Home);
        Check(CoinCount >= coins, "The coins gathered on the island are lost");
        int squad = Services.Get<ICharactersController>().Players.Count(static fighter => !fighter.IsMainPlayer);
        Check(squad == 3, $"{squad} spearmen stand at home");
    }

    private void LoseTheSecond()
    {
        Sail("second");
        var landing = Player.Hero.Transform.Position;
        Fight("second", () => Services.Get<SquadsController>().HasBattleBegun);
        // Three soldiers don't win without him.
        Player.WalkTo(landing);
        Player.WaitUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat", timeout: 300);
        TakeReward(Services.Get<UiDefeatView>(), "defeat", islandIndex: 1, Services.Get<BattleSpoils>().StarsCount);
        Arrive(SceneNames.Home);
        Player.Wait(1);
    }

    private void RaiseTheSquad(int level)
    {
        var (barracks, window) = (Find("BuildingSquad1"), Services.Get<UiBarracksUpgradeView>());
        Player.WalkTo(barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!.Transform.Position);
        Player.WaitUntil(window.IsShow, "the window of the barracks");
        while (barracks.Level < level)
        {
            Player.Wait(.7f);
            Player.Press(window.buttonUpgrade.Object);
            Player.Wait(2);
            Shot($"barracks-{barracks.Level}");
        }
        Close(window, window.buttonClose);
    }

    private void WinTheSecondAndLeaveBeforeItsReward()
    {
        Sail("stronger");
        ShootWithTheBallista();
        Fight("stronger", static () => false);
        Check(Battle.Outcome == BattleOutcome.Won, "The second island is too strong");
        // Waits until the coins on the ground have flown to the hero.
        Player.Wait(4);
        long coins = CoinCount;
        for (int i = 0; i < 2; i++)
        {
            Restart();
            Arrive(SceneNames.Home);
            Player.Wait(2);
            Check(CoinCount == coins + PaidFor(islandIndex: 1, stars: 3), $"After restart {i + 1} the second island has paid {CoinCount - coins}");
        }
        OpenMap();
        Shot("map-third");
    }

    /// <summary>Shoots near the point at which the ballista aims first. The first shot is loaded when the player begins to aim.</summary>
    private void ShootWithTheBallista()
    {
        var (run, button, enemies) = (Services.Get<BallistaRun>(), Services.Get<UiBallistaView>().buttonAttack, Services.Get<ICharactersController>().Enemies);
        float before = Health();
        Player.WalkTo(Player.Loop.Scene.Find<OcBallista>()!.ActivateTriggerZone.Transform.Position);
        Player.WaitUntil(() => run.IsInAttackProcess, "the view of the shooter");
        Player.Wait(1);
        for (int shot = 1; run.IsInAttackProcess; Player.Wait(.1f))
        {
            if (shot == 1)
                Player.HoldKeys(.1f, Key.W);
            if (!button.IsAvailable)
                continue;
            Shot($"aim-{shot}");
            Player.Press(button.Object);
            Player.Wait(1.1f);
            Shot($"bolt-{shot++}");
        }
        Check(Health() < before, "The ballista has hit nobody");

        float Health() => enemies.Sum(static enemy => enemy.Blackboard.CurrentHealth.Value);
    }
}
