/*
 * Plays a victory and then a defeat on the first travel level. Both go through Sail, which sets
 * the squad and waits for the island, and Fight, which steers the hero turn by turn until the
 * given condition holds. After the victory the hero takes the court and goes home through the
 * reward window. Lose begins from there with a smaller squad and brings about the defeat itself.
 */
using System.Numerics;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Debug;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>Sails to the first island with three spearmen, breaks its camps, takes the court and comes home with the loot. Then he sails with too few.</summary>
internal sealed class BattleScenario(Options options) : Scenario(options, PreparedGame.FirstIsland)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        Sail("SoldierSpear", "SoldierSpear", "SoldierSpear");
        Player.Wait(1);
        Shot("landing");
        var battle = Services.Get<IBattleController>();
        Player.WalkTo(0, -19);
        Shot("march");
        Fight(() => battle.Outcome != BattleOutcome.Open);
        Shot($"{battle.Outcome}");
        // The court, the reward and the way home need a victory, so any other outcome ends the
        // script here.
        if (battle.Outcome != BattleOutcome.Won)
            throw new ScriptException("The first island is too strong");
        Player.Wait(1.5f);
        Shot("feast");
        var court = Player.Loop.Scene.Find<CompleteLevelTriggerZone>()!;
        Player.WalkTo(court.TriggerZone.Transform.Position);
        // The hero stands in the zone until it's switched off, which is the sign of the capture.
        Player.Until(() => !court.TriggerZone.Object.IsActive, "the capture");
        foreach (string moment in (string[])["capture-1", "capture-2", "capture-3"])
        {
            Player.Wait(.8f);
            Shot(moment);
        }
        var window = Services.Get<UiVictoryView>();
        Player.Until(window.IsShow, "the reward");
        for (int i = 0; i < 5; i++)
        {
            Player.Wait(.6f);
            Shot($"reward-{i}");
        }
        Player.Tap(() => window.Result.buttonClose.Object, "the way home");
        Arrive(SceneNames.Home);
        Player.Wait(1);
        Shot("home");
        Lose();
    }

    /// <summary>With one spearman against a whole island; what fell before him comforts.</summary>
    private void Lose()
    {
        Sail("SoldierSpear");
        var characters = Services.Get<ICharactersController>();
        Player.WalkTo(0, -19);
        // Stops at the first star instead of the end of the battle, so that the defeat has
        // something to show for it.
        Fight(() => Services.Get<IProgressBattleController>().GetCurrentStarsCount() > 0);
        // Goes through a copy, because a death may change the collection during the loop.
        foreach (var fighter in characters.Players.ToArray())
            fighter.DeathSelf();
        Player.Wait(3);
        Shot("alone");
        var window = Services.Get<UiDefeatView>();
        Player.Until(window.IsShow, "the defeat");
        Player.Wait(2.5f);
        Shot("defeat");
        Player.Tap(() => window.Result.buttonClose.Object, "the way home");
        Arrive(SceneNames.Home);
    }

    /// <summary>Stays with his men and strikes whoever they meet; alone he looks for the next enemy.</summary>
    private void Fight(Func<bool> isOver)
    {
        // Patience is counted in the clock's real time and tested between turns, so a battle that
        // nobody wins ends in an exception and not in an endless loop.
        const float Patience = 240, Together = 9;
        var characters = Services.Get<ICharactersController>();
        double end = Player.Loop.Clock.Realtime + Patience;
        for (int turn = 0; !isOver(); turn++)
        {
            if (Player.Loop.Clock.Realtime > end)
                throw new ScriptException("The battle has no end");
            var soldier = characters.Players.FirstOrDefault(static fighter => fighter is { IsMainPlayer: false, IsDeath: false });
            var place = (soldier ?? characters.PlayerMain)?.Transform.Position ?? default;
            // The nearest enemy is measured from the first living soldier, not from the hero; from
            // the hero only when no soldier is left.
            var foe = characters.Enemies.Where(static enemy => !enemy.IsDeath).MinBy(enemy => Vector3.Distance(enemy.Transform.Position, place));
            // With a soldier 12 away from the nearest enemy the hero walks to the soldier, with
            // one 8 away he walks to the enemy. Without soldiers the distance doesn't matter. If
            // there's neither enemy nor soldier, he has no goal and the turn only waits.
            bool isMet = foe is not null && (soldier is null || Vector3.Distance(foe.Transform.Position, place) < Together);
            if (characters.PlayerMain is not null && (isMet ? foe : soldier) is { } goal)
                Player.WalkTo(goal.Transform.Position, near: 1.9f);
            Player.Wait(.5f);
            // Takes a picture in turns 6, 18, 30 and so on, which leaves out the start of the
            // fight.
            if (turn % 12 == 6)
                Shot($"fight-{turn}");
        }
    }

    private void Sail(params List<string> squad)
    {
        Services.Get<IGameDataController>().CurrentGameData.ArmyTransfer = [new ArmyTransferVo { BuildingId = "BuildingSquad1", Characters = squad }];
        Scenes.LoadTravelLevel(0);
        Player.Until(() => Scenes.IsTravelLevel, "the island");
        Player.Wait(1.2f);
        // The size of the squad keeps the pictures of the two journeys apart: keep-3 and keep-1.
        Shot($"keep-{squad.Count}");
        Arrive(Scenes.GetLastLevelName);
    }
}
