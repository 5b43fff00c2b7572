using System.Numerics;
using System.Runtime.CompilerServices;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests;

/// <summary>
/// The real game without a window, on a manual clock and with a fixed seed. A test plays as a player does, and runs steps until a
/// condition holds. Every exception in the log fails the test.
/// </summary>
public sealed class GameFixture : IDisposable
{
    /// <summary>The files of each stage, which is played only once in a process.</summary>
    private static readonly ConditionalWeakTable<PreparedGame, MemoryFileStore> Stages = [];

    private readonly Action<AssetStore>? _content;
    private readonly IInstaller[] _installers;
    private readonly bool _isDebug;
    private WindowlessGame _game = null!;
    private bool _isClosed = true;

    /// <param name="content">Changes or extends the content before the game is composed.</param>
    /// <param name="installers">Installers of the project that run after the game's own.</param>
    /// <param name="version">Version of the program; null for the present one.</param>
    /// <param name="isDebug">Whether the game has its debug tools.</param>
    /// <param name="stage">Stage at which the player begins; null for a new game.</param>
    public GameFixture(
        Action<AssetStore>? content = null, IInstaller[]? installers = null, string? version = null, bool isDebug = false, PreparedGame? stage = null)
    {
        (_content, _installers, _isDebug, Version) = (content, installers ?? [], isDebug, version ?? WindowlessGame.PresentVersion);
        if (stage is not null && content is null)
            Files.CopyFrom(Stages.GetValue(stage, Play));
        else
            stage?.Save(Files, content);
        Start();
    }

    public string Version { get; set; }

    /// <summary>What a designer tries out from the next <see cref="Restart"/> on.</summary>
    public Experiment? Experiment { get; set; }

    /// <summary>Whether special offers and pages about buildings and new features are closed as soon as they open, after <see cref="Arrive"/>.</summary>
    public bool ClosesPages { get; set; } = true;

    public GameLoop Loop => _game.Loop;
    public ScriptedPlayer Player => _game.Player;
    public Application Application => _game.Application;

    /// <summary>The player's folder; it outlives the runs of the program.</summary>
    internal MemoryFileStore Files { get; } = new();

    /// <summary>The logged exceptions, for tests that expect some.</summary>
    public IReadOnlyList<string> Faults => _game.Faults;

    /// <summary>Whether logged exceptions are allowed, in tests of failures.</summary>
    public bool ExpectsFaults { get; set; }

    public IServices Services => Application.Services;
    public GameDataVo Save => _game.Save;
    public string Scene => Get<LevelSwitch>().Active;
    public Vector3 Hero => _game.Player.Hero.Transform.Position;

    /// <summary>The texts of all visible notices.</summary>
    public IEnumerable<string> Notices => _game.Notices;

    public T Get<T>() where T : class => Services.Get<T>();

    /// <summary>Returns a list to which all signals of this type are added from now on, in any level of this run.</summary>
    public IReadOnlyList<T> RecordSignals<T>()
    {
        var events = new List<T>();
        Application.Project.Get<SignalBus>().GetStream<T>().Subscribe(events.Add);
        return events;
    }

    public BuildingView Building(string id) => Get<IBuildingsProvider>().GetBuildingViewById(id)!;

    /// <summary>Returns the amount of a currency in the purse.</summary>
    public long GetAmount(string currency) => Get<ICurrencyController>().GetAmount(currency);

    /// <summary>Adds an amount to the purse.</summary>
    public void Give(string currency, long amount) => Get<ICurrencyController>().AddCurrency(MakeAmount(currency, amount));

    /// <summary>Sets the amounts of some currencies in the purse.</summary>
    public void Set(params ReadOnlySpan<(string Currency, long Amount)> purse)
    {
        foreach (var (currency, amount) in purse)
            Get<ICurrencyController>().SetCurrency(MakeAmount(currency, amount));
    }

    public CurrencyAmount MakeAmount(string currency, long amount) => Get<ICurrencyController>().MakeAmount(currency, amount);

    public void Fire<T>(T signal) => Get<SignalBus>().Fire(signal);

    /// <summary>Closes the program if it is running, and starts it again with the same files.</summary>
    public void Restart()
    {
        Close();
        Start();
    }

    /// <summary>Ends the program as if the player had closed the window.</summary>
    public void Close()
    {
        if (_isClosed)
            return;
        _isClosed = true;
        _game.Dispose();
        CheckFaults();
    }

    public void Step(int count = 1)
    {
        for (int i = 0; i < count; i++)
        {
            Loop.Step();
            CheckFaults();
        }
    }

    public void Wait(float seconds) => _game.Player.Wait(seconds);

    public void StepUntil(Func<bool> condition, string description, float timeout = 60) => _game.Player.WaitUntil(condition, description, timeout);

    /// <summary>Waits until this scene opens and the player can act. It must not be open yet.</summary>
    public void Arrive(string scene = SceneNames.Home)
    {
        var ready = false;
        using var subscription = Application.Project.Get<SignalBus>().GetStream<SignalLevelPrepareComplete>().Subscribe(_ => ready = Scene == scene);
        StepUntil(() => ready, $"play in {scene}");
        if (scene == SceneNames.Home)
        {
            // The camera would glide to the hero for another moment.
            Get<ITargetCameraController>().VirtualCamera?.JumpToTargets();
            Step();
        }
        // Levels without canvases have none of these windows.
        var page = Services.Find<UiBuildingAccentView>();
        page?.OnShow.Where(_ => ClosesPages).Subscribe(_ => Loop.Tweens.RealDelay(0, page.buttonClose.Click));
        var news = Services.Find<UiNewFeatureView>();
        news?.OnShow.Where(_ => ClosesPages).Subscribe(_ => Loop.Tweens.RealDelay(0, news.buttonClose.Click));
        var offer = Services.Find<UiOfferPopupContainerView>();
        offer?.OnShow.Where(_ => ClosesPages).Subscribe(_ => Loop.Tweens.RealDelay(0, offer.buttonClose.Click));
    }

    /// <summary>Opens an island without the pier and the map, and waits until the player can act there.</summary>
    /// <param name="index">Index of the island in the order of travel.</param>
    public void Sail(int index = 0)
    {
        Get<ISceneController>().LoadTravelLevel(index);
        Arrive(Get<GameConfig>().GetIslandsTableData().SceneOrder[index]);
    }

    /// <summary>Places the hero somewhere as if the player had led him there.</summary>
    public void Put(Vector3 place) => _game.Player.Hero.Require<Agent>().Warp(place);

    public void WalkTo(Vector3 place) => WalkTo(place.X, place.Z);

    public void WalkTo(float x, float z) => _game.Player.WalkTo(x, z, near: .25f);

    public void Press(Widget widget) => _game.Player.Press(widget.Object);

    public void Press(Key key)
    {
        Loop.Input.Frame.SetKey(key, true);
        Step();
        Loop.Input.Frame.SetKey(key, false);
        Step();
    }

    /// <summary>Presses the button with this caption.</summary>
    public void Press(string caption)
        => Press(Loop.Scene.FindAll<Label>().Where(label => label.Text == caption).Select(label => label.Object.FindAbove<Button>())
            .First(button => button is { IsAvailable: true })!);

    public void Dispose() => Close();

    private static MemoryFileStore Play(PreparedGame stage)
    {
        var files = new MemoryFileStore();
        stage.Save(files);
        return files;
    }

    private void Start()
    {
        _game = new WindowlessGame(Files, step: () => Step(), content: _content, version: Version, isDebug: _isDebug,
            experiment: Experiment, more: _installers);
        _isClosed = false;
    }

    private void CheckFaults() => Assert.True(ExpectsFaults || Faults.Count == 0, string.Join("\n", Faults));
}
