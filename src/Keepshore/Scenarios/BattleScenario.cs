using Keepshore.Engine.Objects;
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
        Player.Wait(1.5f);
        Shot("feast");
        var court = Player.Loop.Scene.Find<CompleteLevelTriggerZone>()!;
        Player.WalkTo(court.TriggerZone.Transform.Position);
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
        Fight(() => Services.Get<IProgressBattleController>().GetCurrentStarsCount() > 0);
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

    /// <summary>Stays with his men; alone he looks for the next enemy.</summary>
    private void Fight(Func<bool> isOver)
    {
        const float Patience = 240;
        var characters = Services.Get<ICharactersController>();
        double end = Player.Loop.Clock.Realtime + Patience;
        for (int second = 0; !isOver(); second++)
        {
            if (Player.Loop.Clock.Realtime > end)
                throw new ScriptException("The battle has no end");
            ISceneItem? goal = characters.Players.FirstOrDefault(static fighter => fighter is { IsMainPlayer: false, IsDeath: false }) ?? characters.Enemies.FirstOrDefault();
            if (goal is not null && characters.PlayerMain is not null)
                Player.WalkTo(goal.Object.Transform.Position, near: 2.5f);
            Player.Wait(1);
            if (second % 8 == 4)
                Shot($"fight-{second}");
        }
    }

    private void Sail(params List<string> squad)
    {
        Services.Get<IGameDataController>().CurrentGameData.ArmyTransfer = [new ArmyTransferVo { BuildingId = "BuildingSquad1", Characters = squad }];
        Scenes.LoadTravelLevel(0);
        Player.Until(() => Scenes.IsTravelLevel, "the island");
        Player.Wait(1.2f);
        Shot($"keep-{squad.Count}");
        Arrive(Scenes.GetLastLevelName);
    }
}
