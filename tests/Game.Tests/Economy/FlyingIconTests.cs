/*
 * Checks the icons and numbers that fly across the screen when something is collected or spent.
 * The constructor enters the game and puts two bare rectangles on the UI canvas; Launch sends
 * icons from one to the other and counts its two callbacks in _landed and _ended. The other tests
 * start flights through upgrades, a gain and spending. Flying searches the scene anew on each
 * access, so what an assertion sees depends on the game time that Wait or Step has let pass.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Ui;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

public sealed class FlyingIconTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly Rect _source = new();
    private readonly Rect _target = new();
    /// <summary>
    /// xUnit creates a new instance for each test case, so both counters start at 0 with a fresh
    /// game.
    /// </summary>
    private int _landed;
    private int _ended;

    public FlyingIconTests()
    {
        _game.Arrive();
        var canvas = _game.Get<IUiCanvasProvider>().Canvas.Object;
        canvas.Add(new SceneObject("source", _source)).Transform.Position = new Vector3(300, 100, 0);
        canvas.Add(new SceneObject("target", _target)).Transform.Position = new Vector3(800, 500, 0);
    }

    private UiFxViewPresenter Icons => _game.Get<UiFxViewPresenter>();
    private List<UiFxItemView> Flying => _game.Loop.Scene.FindAll<UiFxItemView>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(25, 10)]
    [InlineData(3, 3)]
    [InlineData(0, 0)]
    public void UpToTenIconsFlyToTheTarget(int amount, int icons)
    {
        Launch(amount);
        _game.Wait(.5f);
        Assert.Equal(icons, Flying.Count);
        Assert.Equal(0, _landed);
        _game.Wait(.7f);
        // One callback runs per icon and the other once per launch, even for an amount of 0, where
        // nothing flies.
        Assert.Equal((icons, 1), (_landed, _ended));
        Assert.Empty(Flying);
    }

    [Fact]
    public void SeveralLevelsOfAnItemLeaveTheCounterAsOneSum()
    {
        _game.Set((GameConfig.REGULAR_COINS, 5000));
        var gear = _game.Get<IInventoryItemsProvider>();
        string sword = gear.GetEquippedBySlot("Weapon")!.Guid!;
        for (int i = 0; i < 3; i++)
            gear.Upgrade(sword, fireEvents: false);
        _game.Wait(.7f);
        // The expected number is what really left the purse, so the test holds for any upgrade
        // price.
        Assert.Equal($"-{5000 - _game.GetAmount(GameConfig.REGULAR_COINS)}", Assert.Single(Flying).TextAmount.Text);
    }

    [Fact]
    public void CallbacksRunEvenIfTheTargetDisappears()
    {
        Launch(5);
        _game.Wait(.3f);
        _target.Object.Destroy();
        // Asserted before the next step: destroying the target must itself run the five landings
        // and the end.
        Assert.Equal((5, 1), (_landed, _ended));
        _game.Step();
        Assert.Empty(Flying);
    }

    [Fact]
    public void AGainFliesIntoThePurseWithItsNumber()
    {
        var coins = _game.Get<GameConfig>().GetCurrencyData(GameConfig.REGULAR_COINS)!;
        Icons.ShowCollectSimpleAnimation(120, coins, _game.Hero);
        _game.Wait(2.2f);
        var gain = Assert.Single(Flying);
        Assert.Equal("+120", gain.TextAmount.Text);
        var purse = _game.Get<UiPlayerResourcesView>().ReceiveAt(coins.Id).Centre;
        Assert.True(Vector3.Distance(gain.Transform.Position, purse) < 30);
        _game.Wait(.2f);
        Assert.Empty(Flying);
    }

    [Fact]
    public void WhatIsSpentAtOnceFallsOutOfThePurseOneAfterAnother()
    {
        _game.Set(("RegularCoins", 5000), ("Gem", 9));
        _game.Get<ICurrencyController>().SpendCurrencies([_game.MakeAmount("RegularCoins", 1500), _game.MakeAmount("Gem", 3)]);
        _game.Wait(.1f);
        var coins = Assert.Single(Flying);
        Assert.Equal("-1.5K", coins.TextAmount.Text);
        // A smaller Y is lower on the canvas, so a cost drops away from its counter.
        Assert.True(coins.Transform.Position.Y < _game.Get<UiPlayerResourcesView>().ReceiveAt("RegularCoins").Centre.Y);
        _game.Wait(.2f);
        // After .1 s only the coins are out; by .3 s the gems have followed and the coins are
        // still visible.
        Assert.Equal(["-1.5K", "-3"], Flying.Select(static item => item.TextAmount.Text));
        _game.Wait(1);
        Assert.Empty(Flying);
    }

    private void Launch(int amount) => Icons.ShowCollectAdvanceAnimation(amount, (Picture?)null, _source, _target, () => _ended++, () => _landed++);
}
