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
        var (battle, characters) = (Services.Get<IBattleController>(), Services.Get<ICharactersController>());
        Player.WalkTo(0, -19);
        Shot("march");
        Player.WalkTo(0, -9);
        Player.Wait(1);
        Shot("camp");
        Player.Until(() => characters.Enemies.Count <= 5, "the first camp to fall", 30);
        Player.WalkTo(0, 8);
        Player.Wait(1);
        Shot("second-camp");
        Player.Until(() => battle.Outcome != BattleOutcome.Open, "the end of the battle", 90);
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
        Player.WalkTo(0, -9);
        Player.Until(() => characters.Enemies.Count <= 5, "the first camp to fall", 30);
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
