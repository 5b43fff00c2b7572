/*
 * Follows the game from its start through level changes and checks the order of events, what the
 * player sees meanwhile and how failures end. A GameFixture runs the complete game: Arrive waits
 * for a level, Sail travels to an island, and ISceneController gives direct access to
 * destinations. Special cases are brought in from outside, either as extra levels in the assets
 * (Cursed, Gift) or as installers that break or observe the services of a level (BrokenServices,
 * Witness). Signals are recorded before the step that should fire them.
 */
using System.Numerics;
using Keepshore.Content;
using Keepshore.Content.Windows;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Navigation;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Shell;

public sealed class LevelStartTests
{
    private const string Island = "island_reedbank";

    [Fact]
    public void EachStartIsCountedAndLeadsHome()
    {
        using var game = new GameFixture();
        // Recording starts before Arrive because game_start is expected as the very first event.
        var events = game.RecordSignals<SignalAnalyticsCustomSend>();
        game.Arrive();
        Assert.Equal(1, game.Save.LaunchCount);
        Assert.Equal(1, game.Save.LevelPlayerVirtual);
        Assert.Equal(("game_start", 1), (events[0].EventName, events[0].EventData!["count"]));

        // The restart keeps the save, so the count goes on to 2 instead of beginning at 1.
        game.Restart();
        game.Arrive();
        Assert.Equal(2, game.Save.LaunchCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EverythingThatServicesAndComponentsRequireIsBound(bool onIsland)
    {
        using var game = new GameFixture(isDebug: true, stage: onIsland ? PreparedGame.SecondChapter : null);
        game.Arrive();
        if (onIsland)
            game.Sail();
        // Component types are collected by reflection from the assemblies of the game and its
        // content, so new ones are included. Generic types with open parameters are left out, as
        // they can't be created as such.
        var components = new[] { typeof(GameConfig), typeof(ContentAssets) }.SelectMany(static type => type.Assembly.GetTypes())
            .Where(static type => type.IsSubclassOf(typeof(Component)) && !type.ContainsGenericParameters);
        // The project's container is checked for its services alone. Components are checked
        // against the level's container, which is the one they get their services from.
        Assert.Empty(((Container)game.Application.Project).FindMissing([]));
        Assert.Empty(((Container)game.Services).FindMissing(components));
    }

    [Fact]
    public void ALevelStartsInTheSameOrderAtHomeAndOnIslands()
    {
        // A level is ready once the camera has shown its castle and the hero.
        string[] order = ["initialized", "scene data", "scene loaded", "save given", "save applied", "save requested", "ground", "start", "ready"];
        var witness = new Witness();
        using var game = new GameFixture(installers: [witness]);
        game.Arrive();
        Assert.Equal(order, witness.Seen);

        // Clearing also lets signals be recorded again, since AddOnce looks in this same list. It
        // must happen before Sail, or the island's first events would be lost or mixed with those
        // of home.
        witness.Seen.Clear();
        game.Sail();
        Assert.Equal(order, witness.Seen);
    }

    [Fact]
    public void ThePlayerMayActAtHomeOnceTheCameraHasShownTheCastle()
    {
        using var game = new GameFixture();
        var started = game.RecordSignals<SignalLevelStart>();
        game.StepUntil(() => started.Count > 0, "the start");
        // The key is held down from the start to the end of the test. The hero must ignore it
        // during the camera's tour and obey it afterwards without a new press.
        game.Loop.Input.Frame.SetKey(Key.S, true);
        // The focus is an object whose position changes later, while the hero's position is a
        // copied value. This allows the comparison of the start with the present.
        var (focus, hero) = (game.Loop.Director.Focus.Transform, game.Hero);
        game.Wait(.9f);
        // Shortly before the tour ends, the camera still shows the castle, the hero hasn't moved
        // and there is no stick.
        Assert.Equal((game.Building("Castle").Transform.Position, hero, false), (focus.Position, game.Hero, game.Loop.Input.HasStick));
        game.Arrive();
        game.Wait(.2f);
        Assert.True(game.Loop.Input.HasStick);
        Assert.InRange(Vector3.Distance(focus.Position, game.Hero), 0, .5f);
    }

    [Fact]
    public void TheScreenStaysCoveredWhileTheLevelChanges()
    {
        using var game = new GameFixture();
        var started = game.RecordSignals<SignalLevelStart>();
        while (started.Count == 0)
        {
            game.Step();
            // The start may come during this very step, and from then on the cover may go. Until
            // then, each frame must show the loading scene or the loading view.
            Assert.True(started.Count > 0 || game.Scene == SceneNames.Loading || game.Get<UiLoadingView>().IsLive);
        }

        var clouds = game.Get<UiLoadingClouds>();
        game.Get<ISceneController>().LoadTravelLevel(0);
        // The first start was that of home, so the loop ends with the island's. The check comes
        // before the step, which means that the clouds must already be there when LoadTravelLevel
        // returns.
        while (started.Count == 1)
        {
            Assert.True(clouds.IsLive);
            game.Step();
        }
        game.StepUntil(() => !clouds.IsLive, "open clouds");
        Assert.Equal(Island, game.Scene);
    }

    [Fact]
    public void TheLatestDestinationWinsAndTheFirstIslandFollowsTheLast()
    {
        using var game = new GameFixture();
        game.Arrive();
        var scenes = game.Get<ISceneController>();
        scenes.LoadGameLevel();
        game.Step(5);
        // The index equals the number of islands and is thus one past the last, so it wraps around
        // to 0. The order to go home, given five steps earlier, must be dropped although it is
        // under way.
        scenes.LoadTravelLevel(scenes.GetSceneOrder().Count);
        game.Arrive(Island);
        Assert.Equal((0, true), (scenes.LastLevelIndex, scenes.IsTravelLevel));
    }

    [Fact]
    public void AMissingLevelIsReportedAndThePlayerStays()
    {
        using var game = new GameFixture();
        game.Arrive();
        // Set after arriving home, so that this covers the failed journey and not the start of the
        // game.
        game.ExpectsFaults = true;
        game.Get<ISceneController>().LoadLevel("island_nowhere");
        game.StepUntil(() => game.Notices.Any(), "a notice");
        game.Wait(2);
        Assert.Equal((SceneNames.Home, false), (game.Scene, game.Get<UiLoadingClouds>().IsLive));
        game.Press("OK");
        // Walking shows that the hero can be steered again after the notice is closed.
        game.WalkTo(0, -18);
    }

    /// <summary>
    /// In the first case the game starts with a level that doesn't exist. In the second, home works
    /// but the island's services can't be bound, and this is noticed when home has already been
    /// left. Neither leaves a level to stay in.
    /// </summary>
    [Theory]
    [InlineData("the home island", false)]
    [InlineData(Island, true)]
    public void WithoutAnyLevelTheLoadingScreenStaysAndOffersHelp(string broken, bool isOnTheWay)
    {
        using var game = new GameFixture(installers: [isOnTheWay ? new BrokenServices(broken) : new ChosenLevel(broken)]);
        if (isOnTheWay)
        {
            game.Arrive();
            game.Get<ISceneController>().LoadTravelLevel(0);
        }
        game.ExpectsFaults = true;
        game.StepUntil(() => game.Notices.Any(), "a notice");
        game.Press("OK");
        game.Wait(2);
        // The clouds must be gone, as they would cover the loading screen and its Help button.
        Assert.Equal((true, false), (game.Get<UiLoadingView>().IsLive, game.Get<UiLoadingClouds>().IsLive));
        game.Press("Help");
        Assert.StartsWith("Walk with", Assert.Single(game.Notices));
    }

    [Fact]
    public void ALevelStartsDespiteBrokenCharactersAndReportsAMissingHero()
    {
        using var game = new GameFixture(assets =>
        {
            assets.Add("levels/island_cursed", new Cursed(assets));
            // The ghost's template can be loaded, but no second character can be made from it.
            var hero = assets.LoadAll<Template<CharacterView>>(CharacterTemplates.Folder).First(static template => template.Prototype.IsMainPlayer);
            bool isMade = false;
            // The first call makes a usable character and any later one throws, so the failure
            // comes when the hero is created and not when the template is loaded.
            assets.Add($"{CharacterTemplates.Folder}/Ghost", new Template<CharacterView>("Ghost", () =>
            {
                if (isMade)
                    throw new InvalidOperationException("a ghost");
                isMade = true;
                return hero.Make();
            }));
        });
        game.Arrive();
        game.ExpectsFaults = true;
        game.Get<ISceneController>().LoadLevel("island_cursed");
        game.Arrive("island_cursed");
        var characters = game.Get<ICharactersController>();
        // The hero and the valid soldier have started, while the character without data has been
        // removed from the scene. The player gets no notice about it, in contrast to the missing
        // hero below.
        Assert.Equal(["Keeper", "Soldier"], characters.Players.Select(static player => player.Object.Name));
        Assert.Null(game.Loop.Scene.Roots.Select(static root => root.FindNamed("Nobody")).FirstOrDefault(static found => found is not null));
        Assert.Empty(game.Notices);

        // Selects the template that fails on its second use. The level must still be reached and
        // its clouds must open, but this time with one notice.
        game.Save.PlayerMainSkinName = "Ghost";
        game.Get<ISceneController>().LoadLevel("island_cursed");
        game.Arrive("island_cursed");
        Assert.Single(game.Notices);
        game.StepUntil(() => !game.Get<UiLoadingClouds>().IsLive, "open clouds");
    }

    [Fact]
    public void StartingResourcesAreGivenOncePerSave()
    {
        using var game = new GameFixture(assets => assets.Add("levels/island_gift", new Gift()));
        game.Arrive();
        // All levels share one flag, and the home level has set it.
        game.Save.LevelVo.CheckStartCurrencies = false;
        // The first visit gives 25 Iron and sets the flag again. A second gift would make it 50,
        // so the same 25 is expected both times.
        for (int i = 0; i < 2; i++)
        {
            game.Get<ISceneController>().LoadLevel("island_gift");
            game.Arrive("island_gift");
            Assert.Equal(25, game.Save.Currencies["Iron"]);
        }
    }

    [Fact]
    public void TenJourneysLeakNothing()
    {
        using var game = new GameFixture();
        var counts = new List<(int Components, int Tweens)>();
        var memory = new List<long>();
        // Eleven measurements enclose ten journeys. The one that the last round begins isn't
        // measured.
        for (int i = 0; i <= 10; i++)
        {
            game.Arrive();
            game.Wait(3);
            // Inactive components are counted too, because objects that are hidden instead of
            // removed would otherwise go unnoticed.
            counts.Add((game.Loop.Scene.FindAll<Component>(alsoInactive: true).Count, game.Loop.Tweens.RunningCount));
            // The forced collection leaves what is still referenced, so growth from round to round
            // means that something holds on to old levels.
            memory.Add(GC.GetTotalMemory(forceFullCollection: true));
            game.Sail();
            game.Get<ISceneController>().LoadGameLevel();
        }
        Assert.Single(counts.Distinct());
        // The first journeys fill the caches.
        Assert.True(memory[^1] - memory[2] < 500_000, string.Join(", ", memory));
    }

    [Fact]
    public void TheHeroWalksWhereThePlayerSteers()
    {
        using var game = new GameFixture();
        game.Arrive();
        game.WalkTo(0, -20);
        game.WalkTo(-12, -3);
        // The height is taken from the hero, so only the distance on the ground counts.
        Assert.True((game.Hero - new System.Numerics.Vector3(-12, game.Hero.Y, -3)).Length() < .3f);
    }

    /// <summary>A character without data can't start.</summary>
    private static readonly Template<CharacterView> Nobody = new("Nobody", static () => new SceneObject("").Add(new CharacterView()));

    /// <summary>
    /// A level with one character that can't start and one that can. The asset store is needed for
    /// the soldier's data.
    /// </summary>
    private sealed class Cursed(AssetStore assets) : ILevel
    {
        public SceneObject Make()
        {
            var level = new SceneObject("Cursed", new LevelSceneConfig(), new Ground(new Territory(new Land(Outline.Box(default, new(9, 9))))));
            level.Add(LevelCanvases.Make());
            level.Add(Nobody.Make().Object);
            // The soldier refers to its stack root, and the same object must also be attached
            // below it in the scene, as done in the next statement.
            var soldier = new CharacterView(assets.Require<CharacterData>("Game/Characters/SoldierSpear")) { StackRoot = new SceneObject("Back") };
            level.Add(new SceneObject("Soldier", new Agent(), soldier) { Layer = CharactersHelper.LayerPlayer }).Add(soldier.StackRoot);
            return level;
        }
    }

    /// <summary>
    /// The smallest level that gives something: ground, canvases and the starting resources.
    /// </summary>
    private sealed class Gift : ILevel
    {
        public SceneObject Make()
        {
            var level = new SceneObject("Gift", new LevelSceneConfig { StartingResources = [("Iron", 25)] },
                new Ground(new Territory(new Land(Outline.Box(default, new(9, 9))))));
            level.Add(LevelCanvases.Make());
            return level;
        }
    }

    /// <summary>Keeps the services of one level from being bound.</summary>
    private sealed class BrokenServices(string level) : IInstaller
    {
        /// <summary>
        /// LevelInstaller gets LevelSwitch from the services, so it can tell at the time of
        /// installing which level is being set up.
        /// </summary>
        public void Install(Bindings bind) => bind.Single(services => new LevelInstaller(services.Get<LevelSwitch>(), level));

        private sealed class LevelInstaller(LevelSwitch levels, string broken) : IInstaller
        {
            public void Install(Bindings bind)
            {
                // Throws for the one named level, so the others, home included, can still be
                // reached.
                if (levels.Active == broken)
                    throw new InvalidOperationException("no services");
            }
        }
    }

    /// <summary>Binds a service after all others of each level. It records the order in which its methods are called and signals arrive.</summary>
    private sealed class Witness : IInstaller
    {
        /// <summary>
        /// Handed to the service of each level, so one list shows the events of several levels
        /// until a test clears it.
        /// </summary>
        public List<string> Seen { get; } = [];

        public void Install(Bindings bind) => bind.Single(services => new LevelInstaller(services.Get<LevelSwitch>(), Seen));

        private sealed class LevelInstaller(LevelSwitch levels, List<string> seen) : IInstaller
        {
            public void Install(Bindings bind)
            {
                // Scenes that aren't played, such as the loading scene, get no witness and add
                // nothing to the list.
                if (SceneNames.IsPlayed(levels.Active))
                    bind.Single<Service>().With(seen);
            }
        }

        private sealed class Service(List<string> seen, SignalBus signals, IDataLoadController loader, IGameDataController data, Lifetime lifetime)
            : IInitializable, ISceneDataLoad, ISetLoadedData
        {
            public void Initialize()
            {
                seen.Add("initialized");
                // The subscriptions end with the lifetime of the level. Otherwise the service of
                // the previous level would go on recording, and events of the next one would
                // appear twice.
                loader.OnSceneLoad.Subscribe(_ => seen.Add("scene loaded")).TiedTo(lifetime);
                data.OnSetLoadedData.Subscribe(_ => seen.Add("save applied")).TiedTo(lifetime);
                // Requests to save that come before the save has been applied are skipped, so the
                // entry marks the first one after it.
                signals.GetStream<SignalSaveGame>().Where(_ => seen.Contains("save applied")).Subscribe(_ => AddOnce("save requested")).TiedTo(lifetime);
                signals.GetStream<SignalReBuildNavMesh>().Subscribe(_ => AddOnce("ground")).TiedTo(lifetime);
                signals.GetStream<SignalLevelStart>().Subscribe(_ => AddOnce("start")).TiedTo(lifetime);
                signals.GetStream<SignalLevelPrepareComplete>().Subscribe(_ => AddOnce("ready")).TiedTo(lifetime);
            }

            public void SetSceneData(SceneLoadedDto sceneData) => seen.Add("scene data");

            public void SetLoadedData(GameDataVo data, bool useDefaultData) => seen.Add("save given");

            /// <summary>Some signals are fired several times. Only the first one is recorded.</summary>
            private void AddOnce(string what)
            {
                if (!seen.Contains(what))
                    seen.Add(what);
            }
        }
    }
}
