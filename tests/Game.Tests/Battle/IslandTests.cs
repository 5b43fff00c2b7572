/*
 * Prepares a battle on an island for the tests that derive from it, and gives them the steps from
 * landing to coming home. The constructor arrives at home, notes the experience in the save, then
 * sails and adds one soldier. A test goes on with Win() or LoseArmy(), and after a victory
 * Capture() needs the mark that appears in the court. GoHome() closes the result window, and
 * CheckEnd() compares the save with what was noted at the start.
 */
using Keepshore.Engine.Input;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Construction;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Tests.Characters;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>Begins each test on the first island, with a single soldier.</summary>
public abstract class IslandTests : IDisposable
{
    /// <summary>Experience that the first island pays for three stars, and as many coins. Two stars pay a tenth.</summary>
    protected const int Reward = 60;

    /// <summary>
    /// Experience in the save before the first landing. EarnedExperience subtracts it, so a game
    /// that begins with 100 and ends with 160 has earned 60.
    /// </summary>
    private readonly long _experience;

    protected IslandTests()
    {
        // Recording starts before the game arrives anywhere, so that CheckEnd() can count the
        // victories of the whole test. Game already exists here, as property initialisers run
        // before the constructor's body.
        BattleSignals = Game.RecordSignals<SignalBattleComplete>();
        Game.Arrive();
        _experience = Experience;
        Land();
    }

    protected GameFixture Game { get; } = new();
    protected IReadOnlyList<SignalBattleComplete> BattleSignals { get; }
    protected CharacterView Soldier { get; private set; } = null!;
    protected ICharactersController Characters => Game.Get<ICharactersController>();
    protected IBattleController Battle => Game.Get<IBattleController>();

    /// <summary>Experience that the player has received since the beginning of the test.</summary>
    protected long EarnedExperience => Experience - _experience;

    /// <summary>Duration of the countdown that starts when the last soldier has fallen, in seconds.</summary>
    protected float CountdownSeconds => Game.Get<GameConfig>().defeatTravelDelayTime;

    private long Experience => Game.Save.Currencies["Experience"];

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Takes an index counted from 0 and replaces Soldier, so a reference kept from an earlier
    /// landing belongs to a battle that is over.
    /// </summary>
    protected void Land(int island = 0)
    {
        Game.Sail(island);
        Soldier = new Cast(Game).AddFriend(2, -30);
    }

    /// <summary>Lands again, with spearmen from home.</summary>
    protected List<CharacterView> LandWithSquad(int size = 2, int island = 0)
    {
        // The constructor has already landed, so that battle is left first. The army is written
        // into the save after the arrival and before the next landing, which takes it along.
        Game.Get<ISceneController>().Restart();
        Game.Arrive();
        Game.Save.ArmyTransfer = [new ArmyTransferVo { BuildingId = "BuildingSquad1", Characters = [.. Enumerable.Repeat("SoldierSpear", size)] },
            new ArmyTransferVo { BuildingId = "BuildingBallista", Level = 1 }];
        Land(island);
        // Land() adds Soldier as well. He has no squad formation and is filtered out, otherwise
        // the count below would be one too high.
        var squad = Characters.Players.Where(static fighter => fighter is { IsMainPlayer: false, SquadFormation: not null }).ToList();
        Assert.Equal(size, squad.Count);
        return squad;
    }

    protected void LoseArmy()
    {
        // Fells Soldier alone. Spearmen from LandWithSquad() would live on, so the army is lost
        // just when he is the whole of it.
        Soldier.DeathSelf();
        Game.StepUntil(() => Soldier.IsGone, "the death of the last soldier");
    }

    protected void Win()
    {
        DestroyAll();
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Won, "the victory");
    }

    protected void DestroyAll()
    {
        Characters.KillAllEnemies();
        Game.Get<IBuildingsController>().DestroyAllEnemyBuildings();
    }

    protected void DestroyAllButOneRaiderAndTheKeep()
    {
        // Buildings go before the raiders, because barracks could bring the fallen back and the
        // wait for a single raider might not end. The keep is spared, so the battle stays
        // undecided.
        foreach (var building in Game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true)
            .Where(static building => !building.Entity.HasCastleMainLevel).ToList())
            building.ApplyDamage(new DamageData(building.MaxHealth, null), isBaseTarget: true);
        // Sorted by Z, the last one is spared: of raiders at 5, 20 and 40 the one at 40 remains,
        // farthest from the landing.
        foreach (var raider in Characters.Enemies.OrderBy(static raider => raider.Transform.Position.Z).SkipLast(1).ToList())
            raider.DeathSelf();
        Game.StepUntil(() => Characters.Enemies.Count == 1, "the last raider");
    }

    protected void Capture(bool hasWindow = true)
    {
        var court = Game.Loop.Scene.Find<CompleteLevelTriggerZone>()!;
        var place = court.TriggerZone.Transform.Position;
        // The zone is inactive until the court can be captured and becomes inactive again once it
        // has been. Both changes are awaited, since walking there too early would achieve nothing.
        Game.StepUntil(() => court.TriggerZone.Object.IsActive, "the mark");
        Game.WalkTo(place.X, place.Z + 1.4f);
        Game.StepUntil(() => !court.TriggerZone.Object.IsActive, "the capture");
        if (hasWindow)
            Game.StepUntil(Game.Get<UiVictoryView>().IsShow, "the window");
    }

    protected void GoHome(UiBattleResultBase window)
    {
        Game.StepUntil(() => window.Result.buttonClose.IsAvailable, "the way home");
        Game.Press(window.Result.buttonClose);
        Game.Arrive();
    }

    /// <summary>Checks that the hero is at home, can move, and has received exactly what he has earned.</summary>
    protected void CheckEnd(int experience, int nextIsland)
    {
        Assert.Equal(SceneNames.Home, Game.Scene);
        Assert.Equal(experience, EarnedExperience);
        // The next island is kept in the save and in the scene controller, and the two must agree.
        Assert.Equal((nextIsland, nextIsland), (Game.Save.LastLevelIndex, Game.Get<ISceneController>().CurrentLevelIndex));
        Assert.Empty(Game.Save.CurrenciesAddTransaction);
        Assert.True(BattleSignals.Count(static signal => signal.IsWin) <= 1);
        var levelUp = Game.Get<UiLevelUpView>();
        // A window for a new level may open some time after the arrival. It is closed if it has
        // come, because it would keep the hero from moving.
        Game.Wait(4);
        if (levelUp.IsShow())
            Game.Press(levelUp.buttonContinue);
        Game.StepUntil(() => Game.Loop.Control.IsFree(Controls.Movement), "control of the hero");
        Game.WalkTo(0, -18);
    }
}
