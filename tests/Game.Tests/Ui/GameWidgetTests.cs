/*
 * Checks widgets inside a running game. The constructor lets the game arrive and hangs an extra
 * canvas into its scene, to which the tests add what they need. Wait and Step then drive
 * countdowns, scrolling and layout. Each test has its own game, so a changed setting or language
 * does not reach the next one.
 */
using System.Numerics;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Layouts;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Ui.Widgets;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

/// <summary>The game's own widgets, layouts and texts.</summary>
public sealed class GameWidgetTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly SceneObject _canvas = new("Test", new Rect(), new Canvas());

    public GameWidgetTests()
    {
        _game.Arrive();
        // The scene is read after the arrival, so the canvas joins the one in which the test runs.
        _game.Loop.Scene.Add(_canvas);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void APriceIsRedrawnWhenItsAmountOrCurrencyChanges()
    {
        var view = _canvas.Add(new SceneObject("Price", new Rect())).Add(new UiCurrencyView { textAmount = new Label(), icon = new Image() });
        _canvas.Add(new SceneObject("Icon", new Rect(), view.icon));
        var wood = _game.MakeAmount("Wood", 1500);
        view.SetCurrencyAmount(wood, addPlus: true);
        Assert.Equal("+1.5K", view.textAmount.Text);
        Assert.Same(wood.Currency!.icon, view.icon.Picture);
        // The same object is changed and passed again, so the view cannot rely on a changed
        // reference to notice the new amount.
        wood.SetAmount(20);
        view.SetCurrencyAmount(wood);
        Assert.Equal("20", view.textAmount.Text);
        // The id alone draws nothing, so the price still has to be drawn afterwards.
        view.SetCurrencyId("Stone");
        // The amount is 20 as before, so only the different currency can cause the redraw.
        var stone = _game.MakeAmount("Stone", 20);
        view.SetCurrencyAmount(stone);
        Assert.Same(stone.Currency!.icon, view.icon.Picture);
    }

    [Fact]
    public void ASmartButtonWaitsCountsDownAndPressesItself()
    {
        var (button, countdown) = (new Button(), new Label());
        var smart = new WaitingButton
        {
            Button = button, textCountdown = countdown, rootLoaderAd = new SceneObject("Loader"), rootIconAd = new SceneObject("Icon"),
            iconReady = new SceneObject("Postcard"), iconLater = new SceneObject("Clock"),
        };
        (bool IsGrey, bool, bool) Look() => (button.IsGrey, smart.iconReady.IsActive, smart.iconLater.IsActive);
        var item = new SceneObject("Smart", new Rect(), button, smart);
        item.Add(new SceneObject("Countdown", new Rect(), countdown));
        _canvas.Add(item);
        int served = 0;
        smart.Activated.Subscribe(_ => served++);
        _game.Get<GameConfig>().buttonSmartShowSeconds = 2;

        Assert.Equal((true, false, true), Look());
        button.Click();
        // The second click falls into the running countdown. It still shows 2, the loader has
        // taken the place of the icon, and nothing has been served.
        button.Click();
        Assert.Equal(("2", true, false), (countdown.Text, smart.rootLoaderAd.IsActive, smart.rootIconAd.IsActive));
        _game.Wait(2.1f);
        // The countdown is over, but CanActivate is still false. The label disappears, while the
        // button goes on waiting, as HasActiveUpdateCountdown shows.
        Assert.Equal((0, false, true), (served, countdown.Object.IsActive, smart.HasActiveUpdateCountdown));
        smart.IsReady = true;
        _game.Wait(1);
        // Readiness during the wait activates the button without another click, and only once,
        // since served stays at 1 for the rest of the second.
        Assert.Equal((1, false, true), (served, smart.HasActiveUpdateCountdown, smart.rootIconAd.IsActive));
        Assert.Equal((false, true, false), Look());
        button.Click();
        // A button that is ready serves the click at once, with no countdown in between.
        Assert.Equal((2, false), (served, smart.HasActiveUpdateCountdown));
    }

    /// <summary>
    /// The expected columns fit the square root of the number of cells: for 10 it is 3.16, so 3 by
    /// default and 4 with Ceil. A larger MinColumn wins. Three columns need 4 rows, and 400 / 4
    /// gives a height of 100; five need 2 rows, which gives 200. An empty grid still has one
    /// column.
    /// </summary>
    [Theory]
    [InlineData(10, ERoundType.Default, 0, 3, 100)]
    [InlineData(10, ERoundType.Ceil, 0, 4, 400 / 3f)]
    [InlineData(10, ERoundType.Default, 5, 5, 200)]
    [InlineData(0, ERoundType.Default, 0, 1, 100)]
    public void CellsFillTheirGrid(int children, ERoundType rounding, int minColumns, int columns, float cellHeight)
    {
        var grid = new ContentFitterGridGroup { RoundType = rounding, MinColumn = minColumns };
        var item = _canvas.Add(new SceneObject("Grid", Rect.At(0, 0, 600, 400), grid));
        for (int i = 0; i < children; i++)
            item.Add(new SceneObject("Cell", new Rect()));
        // Reading a size lays out the canvas.
        _ = item.Require<Rect>().Size;

        Assert.Equal((columns, cellHeight), (grid.LimitCount, grid.CellSize.Y));
    }

    [Fact]
    public void CellsStretchAlongOneSideAndKeepTheirShape()
    {
        var grid = new Grid { Padding = new Edges(10, 0), Spacing = new(20, 0), Limit = GridLimit.Columns, LimitCount = 3 };
        var item = _canvas.Add(new SceneObject("Grid", Rect.At(0, 0, 400, 400), grid, new AdjustGridLayoutCellSize(Axis.X, 1.5f)));
        _game.Step();
        // Of 400 units, 20 go to the padding at both sides and 40 to the two gaps, which leaves
        // 340 / 3 = 113.33 for a cell. The height is 1.5 times that, 170.
        Assert.Equal((113.33f, 170), (MathF.Round(grid.CellSize.X, 2), MathF.Round(grid.CellSize.Y, 2)));
        item.Require<Rect>().SizeDelta = new(700, 400);
        _ = item.Require<Rect>().Size;
        // The cells follow a later change of size: 700 - 20 - 40 = 640 for three cells.
        Assert.Equal(640 / 3f, grid.CellSize.X, .01f);
    }

    /// <summary>
    /// There are 21 rows. Row 10 is the middle one, at .5, while the first and last cannot reach
    /// the centre, so the list stops at its ends: 1 is the top and 0 the bottom.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(10, .5f)]
    [InlineData(20, 0)]
    public void AListScrollsARowToItsCentre(int row, float position)
    {
        var content = new Rect { AnchorMin = new(0, 1), AnchorMax = Vector2.One, Pivot = new(.5f, 1), SizeDelta = default, FitsHeight = true };
        var scroll = new Scroll(content);
        var list = _canvas.Add(new SceneObject("List", Rect.At(.5f, .5f, 400, 500), scroll));
        var rows = new SceneObject("Rows", content, new Column());
        for (int i = 0; i <= 20; i++)
            rows.Add(new SceneObject("Row", new Rect()));
        list.Add(rows);

        scroll.ScrollToCenter(rows.Children[row].Require<Rect>(), _game.Get<TweenSystem>(), .2f);
        // The scrolling takes .2 seconds, so it has ended when the position is read.
        _game.Wait(.3f);

        Assert.Equal(position, scroll.Position, .001f);
    }

    [Fact]
    public void ABadgeShowsOneSymbolAtATime()
    {
        var badge = Badges.Make();
        _canvas.Add(badge.Object);
        _game.Step();
        Assert.Equal(EAttentionState.None, badge.GetAttentionState());
        badge.SetState(EAttentionState.New);
        Assert.Equal(EAttentionState.New, badge.GetAttentionState());
        Assert.Single(badge.Object.Children, symbol => symbol.IsActive);
        badge.SetState(EAttentionState.None);
        // The state None hides the symbols but not the badge itself.
        Assert.Equal((EAttentionState.None, true), (badge.GetAttentionState(), badge.Object.IsActive));
    }

    [Fact]
    public void TextsTakeArgumentsAndOnlyAvailableLanguagesCanBeChosen()
    {
        var words = _game.Get<ILocalizationProvider>();
        // The \n in the path has to stay a backslash and a letter; treating the argument like part
        // of the text pattern could turn it into a line break.
        Assert.Equal(@"Build: C:\new", words.Get("mission_caption_BuildBuilding_X", @"C:\new"));
        // One argument is too few for this text. The result is an error text instead of an
        // exception.
        Assert.StartsWith("ERROR: ", words.Get("mission_caption_Get_X_ResOfType_Y_From_Z", 1));
        // Only the two largest units are shown, so 3 minutes and 4 seconds are left out. The texts
        // without days begin with a space.
        Assert.Equal("1d 2h", words.GetTime(new TimeSpan(1, 2, 3, 4)));
        Assert.Equal(" 2h 3m", words.GetTime(new TimeSpan(2, 3, 4)));
        Assert.Equal(" 45s", words.GetTime(TimeSpan.FromSeconds(45)));

        // A name that is not among the available languages, here one shaped like a path, leaves
        // the current language in place.
        words.ChangeLanguage("../English");
        Assert.Equal("English", words.GetCurrentLanguage());
        // Each call moves on to the next language, and after German it begins again with English.
        words.ChangeLocalization();
        Assert.Equal("German", words.GetCurrentLanguage());
        words.ChangeLocalization();
        Assert.Equal("English", words.GetCurrentLanguage());
    }

    /// <summary>
    /// Lets the test decide when the button may activate, through the CanActivate that
    /// ButtonSmartBase has its subclasses answer.
    /// </summary>
    private sealed class WaitingButton : ButtonSmartBase
    {
        public bool IsReady { get; set; }

        public override bool CanActivate() => IsReady;
    }
}
