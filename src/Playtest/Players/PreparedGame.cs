using Keepshore.Content.Buildings;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Construction;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Progression.Tutorial;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;
using R3;

namespace Keepshore.Playtest.Players;

/// <summary>
/// A stage of the game at which tests and scripts begin. The game itself plays up to it, without a window and without payment, so the save is a valid
/// one.
/// </summary>
public sealed record PreparedGame
{
    /// <summary>The pier is built and the first spearmen are ready.</summary>
    public static readonly PreparedGame FirstIsland = new()
    {
        PlayerLevel = 4,
        Mission = 14,
        Buildings = new()
        {
            ["BuildingHouse1"] = 2, ["BuildingTradeTent"] = 1, ["BuildingWoodcutter"] = 1, ["BuildingBlacksmithUnlock"] = 1, ["BuildingSawmill"] = 1,
            ["BuildingSquad1"] = 1,
            ["BuildingPier"] = 1,
        },
        Purse = new() { ["RegularCoins"] = 100, ["Wood"] = 50, ["Planks"] = 40 },
    };

    /// <summary>The castle has stone walls, and the way to the east is open.</summary>
    public static readonly PreparedGame SecondChapter = FirstIsland with
    {
        PlayerLevel = 7,
        Mission = 22,
        Buildings = new(FirstIsland.Buildings)
        {
            ["Castle"] = 2, ["BuildingHouse1"] = 3, ["BuildingTradeTent"] = 3, ["BuildingWoodcutter"] = 3, ["BuildingSawmill"] = 2,
            ["BuildingSquad1"] = 4, ["BuildingCart"] = 1,
            ["BuildingClerk"] = 1, ["BuildingGateEast"] = 1,
        },
        Purse = new() { ["RegularCoins"] = 1000, ["Wood"] = 400, ["Planks"] = 60, ["Stone"] = 60 },
    };

    /// <summary>Two squads have taken the second island, and the way to the north is open.</summary>
    public static readonly PreparedGame ThirdChapter = SecondChapter with
    {
        PlayerLevel = 10,
        Mission = 31,
        Buildings = new(SecondChapter.Buildings)
        {
            ["Castle"] = 3, ["BuildingQuarry"] = 1, ["BuildingBallista"] = 1, ["BuildingSquad2"] = 1, ["BuildingGateNorth"] = 1,
        },
        Purse = new(SecondChapter.Purse) { ["RegularCoins"] = 3000, ["Stone"] = 200 },
    };

    /// <summary>The town bakes bread and sells it at a counter, and its squads are strong.</summary>
    public static readonly PreparedGame FourthChapter = ThirdChapter with
    {
        PlayerLevel = 15,
        Mission = 50,
        Buildings = new(ThirdChapter.Buildings)
        {
            ["Castle"] = 4, ["BuildingSquad1"] = 8, ["BuildingSquad2"] = 8, ["BuildingFarm"] = 1, ["BuildingBakery"] = 1, ["BuildingMilitia"] = 1,
            ["BuildingCounter"] = 1, ["BuildingCashier"] = 1, ["BuildingHouse2"] = 1, ["BuildingHirePost"] = 1,
        },
        Purse = new(ThirdChapter.Purse) { ["RegularCoins"] = 10000, ["Stone"] = 500, ["Bread"] = 50 },
    };

    /// <summary>Everything is built, and nearly everything has its highest level. That of the banner is the player's.</summary>
    public static readonly PreparedGame LateGame = SecondChapter with
    {
        PlayerLevel = 22,
        Mission = 82,
        Buildings = new(HomeBuildings.All.Select(static plan => plan.Look).Where(static look => look != Homes.Banner)
            .ToDictionary(static look => look.Id, static look => look.Levels))
        {
            // Its window still sells a level.
            [Army.Heavies.Id] = 10,
        },
        Purse = new()
        {
            ["RegularCoins"] = 50000, ["Wood"] = 2000, ["Planks"] = 1000, ["Stone"] = 1000, ["Grain"] = 300, ["Bread"] = 300, ["Fish"] = 300,
            ["Iron"] = 50, ["Gem"] = 50,
        },
    };

    /// <summary>All stages, in the order of the story.</summary>
    public static readonly IReadOnlyList<PreparedGame> All = [FirstIsland, SecondChapter, ThirdChapter, FourthChapter, LateGame];

    private const float BuildTimeout = 400;

    /// <summary>Minimum level of the player. Buildings bring experience too, which may raise it.</summary>
    public int PlayerLevel { get; init; } = 1;

    /// <summary>Levels of buildings by id. A squad depends on the level of its building. Buildings that stand from the start can be left out.</summary>
    public Dictionary<string, int> Buildings { get; init; } = [];

    /// <summary>Number of the current mission, from 1. All earlier ones count as completed, without their rewards.</summary>
    public int Mission { get; init; } = 1;

    /// <summary>Amounts of currencies. Others keep what is left after building.</summary>
    public Dictionary<string, long> Purse { get; init; } = [];

    /// <summary>Plays up to this stage in a folder without a save, and writes the save there.</summary>
    /// <param name="content">Changes or extends the content of the game.</param>
    /// <returns>Date of the save.</returns>
    /// <exception cref="ScriptException">The stage can't be reached, or the folder already has a save.</exception>
    public DateTime Save(IFileStore files, Action<AssetStore>? content = null)
    {
        if (files.Exists(GameDataDao.FileName))
            throw new ScriptException("The folder already has a save, which must not be lost");
        var game = new WindowlessGame(files, content: content);
        using (game)
            Play(game.Application, game.Player);
        return game.Faults.Count == 0 ? game.Loop.Clock.UtcNow : throw new ScriptException("Exceptions were logged while the game was prepared");
    }

    /// <summary>Plays up to this stage, and begins the next run of the game there.</summary>
    /// <inheritdoc cref="Save"/>
    /// <returns>The game, in which the player has arrived home.</returns>
    public WindowlessGame Begin(IFileStore files, bool isDebug = false)
    {
        var date = Save(files);
        var game = new WindowlessGame(files, isDebug: isDebug);
        game.Loop.Clock.SkipDate(date - game.Loop.Clock.UtcNow);
        game.ArriveHome();
        return game;
    }

    private void Play(Application application, ScriptedPlayer player)
    {
        bool isReady = false;
        application.Project.Get<SignalBus>().GetStream<SignalLevelPrepareComplete>().Subscribe(_ => isReady = true);
        player.WaitUntil(() => isReady, "the home island");
        var services = application.Services;
        Reader.Follow(services, player.Loop.Tweens, seconds: 0);

        // No mission is active while the town is built. Otherwise missions would end and offer rewards.
        var missions = services.Get<IMissionsController>();
        missions.SetNewMissionIndexDebug(missions.GetMaxMissionIndex() + 1);
        var (purse, config) = (services.Get<ICurrencyController>(), services.Get<GameConfig>());
        purse.AddCurrency(new CurrencyAmount(config.GetCurrencyData("Experience"), config.GetLevelsConfigData().GetTotalExperienceForLevel(PlayerLevel)));
        var missing = Buildings.Select(wanted => (Building: services.Get<IBuildingsProvider>().GetBuildingViewById(wanted.Key)!, Level: wanted.Value)).ToList();
        player.WaitUntil(() => Raise(services, missing), string.Join(", ", Buildings), BuildTimeout);

        // Waits for flying rewards, and for the windows of new levels.
        var save = services.Get<IGameDataController>().CurrentGameData;
        player.WaitUntil(() => save is { CurrenciesAddTransaction: null or { Count: 0 }, LevelUpRaw: null or { Count: 0 } }
            && player.Loop.Director.IsIdle && !services.Get<UiLevelUpView>().IsShow(), "the end of all rewards", BuildTimeout);
        missions.SetNewMissionIndexDebug(Mission - 1);
        foreach (var (id, amount) in Purse)
            purse.SetCurrency(new CurrencyAmount(config.GetCurrencyData(id), amount));
        // A player at this stage has completed the tutorial.
        foreach (var step in player.Loop.Scene.FindAll<TutorialStep>().Where(static step => !step.IsComplete))
            step.Complete();
    }

    /// <summary>Builds and upgrades everything that is possible now.</summary>
    /// <returns>True when all levels are reached.</returns>
    private static bool Raise(IServices services, List<(BuildingView Building, int Level)> missing)
    {
        missing.RemoveAll(static wanted => wanted.Building.Level >= wanted.Level);
        foreach (var (building, _) in missing)
        {
            // Unlocks are held back while something else is being shown.
            if (services.Get<IBuildingsController>().BlockUnlockBuilding)
                return false;
            Raise(services, building);
        }
        return missing.Count == 0;
    }

    private static void Raise(IServices services, BuildingView building)
    {
        var entity = building.Entity;
        if (building.IsLocked)
        {
            if (entity.HasUnlockBuildingByDestroyResources)
                entity.UnlockBuildingByDestroyResources.Value.Clear(services.Get<ICharactersController>().PlayerMain);
        }
        else if (building.Level == 0)
        {
            services.Get<IBuildTriggerZoneAddedReactiveSystem>().Build(entity);
        }
        else if (services.Get<IUpgradeProvider>().CanUpgrade(entity, out _))
        {
            if (entity.HasUpgradeTrigger)
                services.Get<SignalBus>().Fire(new SignalStartBuildingUpgrade(entity));
            else
                building.Upgrade();
        }
    }
}
