using System.Numerics;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Loop;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Presentations;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Keepshore.UnderFire;
using R3;
using Xunit;

namespace Keepshore.Game.Tests;

/// <summary>
/// The real game without a window, on a manual clock and with a fixed seed. A test plays as a player does and steps until
/// something holds. Whatever the log calls an exception fails the test.
/// </summary>
public sealed class GameFixture : IDisposable
{
    private readonly Action<AssetStore>? _content;
    private readonly IInstaller[] _more;
    private readonly bool _isDebug;
    private WindowlessGame _game = null!;
    private bool _isClosed = true;

    /// <param name="content">Changes or adds to the content before the game is composed.</param>
    /// <param name="more">Bound in the project, after the game's own installers.</param>
    /// <param name="version">Of the program that plays.</param>
    /// <param name="isDebug">With the tools for testing.</param>
    /// <param name="begin">How far the player has come before; none for a new game.</param>
    public GameFixture(Action<AssetStore>? content = null, IInstaller[]? more = null, string version = "0.1.0", bool isDebug = false, PreparedGame? begin = null)
    {
        (_content, _more, _isDebug, Version) = (content, more ?? [], isDebug, version);
        begin?.Save(Files, content);
        Start();
    }

    public string Version { get; set; }

    /// <summary>Pages about buildings and new features are closed as soon as they are open.</summary>
    public bool ClosesPages { get; set; } = true;

    public GameLoop Loop => _game.Loop;

    public ScriptedPlayer Player => _game.Player;

    public Application Application => _game.Application;

    /// <summary>The player's folder; it outlives the runs of the program.</summary>
    internal MemoryFileStore Files { get; } = new();

    /// <summary>What the log called an exception and the test expects.</summary>
    public IReadOnlyList<string> Faults => _game.Faults;

    /// <summary>For a test of what happens when something breaks.</summary>
    public bool ExpectsFaults { get; set; }

    public IServices Services => Application.Services;

    public GameDataVo Save => _game.Save;

    public string Scene => Get<Levels>().Active;

    public Vector3 Hero => _game.Player.Hero.Transform.Position;

    /// <summary>Every sentence that stands in a notice now.</summary>
    public IEnumerable<string> Notices => _game.Notices;

    public T Get<T>() where T : class => Services.Get<T>();

    /// <summary>Everything of this kind that is fired from now on, in any level of this run.</summary>
    public IReadOnlyList<T> Hear<T>()
    {
        var heard = new List<T>();
        Application.Project.Get<SignalBus>().GetStream<T>().Subscribe(heard.Add);
        return heard;
    }

    public BuildingView Building(string id) => Get<IBuildingsProvider>().GetBuildingViewById(id)!;

    /// <summary>How much of a currency lies in the purse.</summary>
    public long Has(string currency) => Get<ICurrencyController>().GetAmount(currency);

    /// <summary>Puts an amount into the purse.</summary>
    public void Give(string currency, long amount) => Get<ICurrencyController>().AddCurrency(Some(currency, amount));

    /// <summary>Lets the purse hold exactly so much of some currencies.</summary>
    public void Set(params ReadOnlySpan<(string Currency, long Amount)> purse)
    {
        foreach (var (currency, amount) in purse)
            Get<ICurrencyController>().SetCurrency(Some(currency, amount));
    }

    public CurrencyAmount Some(string currency, long amount) => Get<ICurrencyController>().Some(currency, amount);

    public void Fire<T>(T signal) => Get<SignalBus>().Fire(signal);

    /// <summary>Closes the program, if it runs, and starts it again with the same files.</summary>
    public void Restart()
    {
        Close();
        Start();
    }

    /// <summary>As when the player closes the window.</summary>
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

    public void StepUntil(Func<bool> holds, string what, float patience = 60) => _game.Player.WaitUntil(holds, what, patience);

    /// <summary>Until a scene of this name is played and the player may act.</summary>
    public void Arrive(string scene = SceneNames.Home)
    {
        var ready = false;
        using var heard = Application.Project.Get<SignalBus>().GetStream<SignalLevelPrepareComplete>().Subscribe(_ => ready = Scene == scene);
        StepUntil(() => ready, $"play in {scene}");
        // A level without canvases has none.
        var page = Services.Find<UiBuildingAccentView>();
        page?.OnShow.Where(_ => ClosesPages).Subscribe(_ => Loop.Tweens.RealDelay(0, page.buttonClose.Click));
        var news = Services.Find<UiNewFeatureView>();
        news?.OnShow.Where(_ => ClosesPages).Subscribe(_ => Loop.Tweens.RealDelay(0, news.buttonClose.Click));
    }

    public void WalkTo(float x, float z) => _game.Player.WalkTo(x, z, near: .25f);

    public void Press(Widget widget) => _game.Player.Press(widget.Object);

    public void Press(Key key)
    {
        Loop.Input.Frame.SetKey(key, true);
        Step();
        Loop.Input.Frame.SetKey(key, false);
        Step();
    }

    /// <summary>Presses the button that bears these words.</summary>
    public void Press(string caption)
        => Press(Loop.Scene.FindAll<Label>().Where(label => label.Text == caption).Select(label => label.Object.FindAbove<Button>()).First(button => button is { IsAvailable: true })!);

    public void Dispose() => Close();

    private void Start()
    {
        _game = new WindowlessGame(Files, step: () => Step(), content: _content, version: Version, isDebug: _isDebug, more: _more);
        _isClosed = false;
    }

    private void CheckFaults() => Assert.True(ExpectsFaults || Faults.Count == 0, string.Join("\n", Faults));
}
