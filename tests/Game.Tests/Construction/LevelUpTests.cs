using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Input;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Services.Scenes;
using Xunit;

namespace Keepshore.Game.Tests.Construction;

/// <summary>New levels of the player and their rewards.</summary>
public sealed class LevelUpTests : IDisposable
{
    /// <summary>Experience from each of the player's levels to the next.</summary>
    private const int ToSecond = 25, ToThird = 45, ToFourth = 95;

    /// <summary>Coins for reaching the second and the third level. A ticket or an advert adds half to the reward.</summary>
    private const int SecondReward = 30, LargerSecondReward = 45, ThirdReward = 40;

    private readonly GameFixture _game = new();

    public LevelUpTests() => _game.Arrive();

    private UiLevelUpView Window => _game.Get<UiLevelUpView>();
    private ICurrencyController Purse => _game.Get<ICurrencyController>();
    private int BannerLevel => _game.Get<IBuildingsProvider>().GetCharacterLevelEntity()!.Building.Level;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ANewLevelIsShownUntilItsRewardIsTaken()
    {
        Gain(ToSecond);
        Assert.Equal(("2", 1), (Window.textLevel.Text, BannerLevel));

        // A restart must show the level again.
        _game.Restart();
        _game.Arrive();
        _game.StepUntil(Window.IsShow, "the level whose reward was not taken");
        long coins = _game.GetAmount("RegularCoins");
        Window.buttonContinue.Click();
        Window.buttonContinue.Click();
        Assert.Equal(2, BannerLevel);

        // The reward belongs to the player even while it is flying.
        _game.Restart();
        _game.Arrive();
        _game.Wait(4);
        Assert.Equal((coins + SecondReward, 2, false), (_game.GetAmount("RegularCoins"), BannerLevel, Window.IsShow()));
    }

    [Fact]
    public void ANewLevelWaitsUntilTheCameraHasShownWhatIsNew()
    {
        _game.StepUntil(() => _game.Loop.Director.IsIdle, "play");
        var flight = _game.Loop.Director.Fly(new CameraFlight(_game.Building("Castle")) { Stay = 3 });
        _game.Give("Experience", ToSecond);
        _game.StepUntil(() => !flight.IsActive || Window.IsShow(), "the end of the flight");
        Assert.False(Window.IsShow());
        _game.StepUntil(Window.IsShow, "the window");
    }

    /// <summary>The player is closing something else as the window appears.</summary>
    [Fact]
    public void EscapeTakesNoRewardThatThePlayerCannotHaveSeen()
    {
        Gain(ToSecond);
        _game.Press(Key.Escape);
        Assert.Equal([2], _game.Save.LevelUpRaw);
        _game.Wait(1);
        _game.Press(Key.Escape);
        Assert.Empty(_game.Save.LevelUpRaw);
    }

    [Fact]
    public void ATicketMultipliesTheRewardAndSeveralLevelsAreShownInTurn()
    {
        var (coins, tickets) = (_game.GetAmount("RegularCoins"), _game.GetAmount("Tickets"));
        Gain(ToSecond + ToThird);
        Window.largerReward.buttonTickets.Click();
        _game.StepUntil(() => Window.textLevel.Text == "3", "the second window");
        // The first Enter takes the plain reward.
        _game.Wait(1);
        _game.Press(Key.Enter);
        _game.Wait(4);
        Assert.Equal((coins + LargerSecondReward + ThirdReward, tickets - 1, 3), (_game.GetAmount("RegularCoins"), _game.GetAmount("Tickets"), BannerLevel));
    }

    /// <summary>A designer may give a single key.</summary>
    [Fact]
    public void NoTicketIsTakenForARewardThatItWouldNotIncrease()
    {
        _game.Get<GameConfig>().GetLevelsConfigData().LevelsConfigData[1].Amount = 1;
        Gain(ToSecond);
        Assert.Equal(("1", false), (Window.rewardUiCurrencyViewBase.textAmount.Text, Window.largerReward.Object.IsActive));
    }

    [Fact]
    public void AnAdvertMultipliesTheRewardIfThereAreNoTickets()
    {
        _game.Set(("Tickets", 0));
        long coins = _game.GetAmount("RegularCoins");
        Gain(ToSecond + ToThird);
        var advert = Window.largerReward.buttonReward;
        Assert.Equal((true, false, $"{LargerSecondReward}"),
            (advert.Object.IsActive, Window.largerReward.buttonTickets.Object.IsActive, Window.largerReward.currencyView.textAmount.Text));
        _game.StepUntil(advert.CanActivate, "an advert");
        advert.Button.Click();
        _game.Step();
        // During the advert, the plain reward can't be taken.
        Window.buttonContinue.Click();
        Assert.Equal((coins, "2"), (_game.GetAmount("RegularCoins"), Window.textLevel.Text));
        _game.StepUntil(() => Window.textLevel.Text == "3", "the second window");
        _game.Wait(4);
        // The next advert is not available yet.
        Assert.Equal((coins + LargerSecondReward, false), (_game.GetAmount("RegularCoins"), advert.CanActivate()));
    }

    /// <summary>The player gives up waiting at the last moment.</summary>
    [Fact]
    public void NoAdvertStartsForARewardThatWasJustTaken()
    {
        var adverts = _game.Get<IAdController>();
        _game.Set(("Tickets", 0));
        _game.StepUntil(() => adverts.IsRewardedAvailable(""), "an advert");
        adverts.ShowRewarded("", _ => { });
        _game.Wait(3);
        // Now he has to wait for the next one. The button looks for it once a second.
        Gain(ToSecond);
        Window.largerReward.buttonReward.Button.Click();
        _game.Wait(.9f);
        _game.Loop.Clock.SkipDate(TimeSpan.FromMinutes(4));
        Window.buttonContinue.Click();
        _game.Wait(.2f);
        Assert.False(_game.Get<Claims>().IsAtAdvert);
    }

    [Fact]
    public void TheNextLevelIsShownAfterAllEarlierRewardsWereTaken()
    {
        Gain(ToSecond);
        _game.Restart();
        _game.Arrive();
        Gain(ToThird);
        Window.buttonContinue.Click();
        _game.StepUntil(() => Window.textLevel.Text == "3", "the second window");
        Window.buttonContinue.Click();
        _game.Wait(3);
        Gain(ToFourth);
        Assert.Equal("4", Window.textLevel.Text);
    }

    /// <param name="steps">Steps from the reward to the journey: the experience is still flying into the purse, or has just landed.</param>
    [Theory]
    [InlineData(20)]
    [InlineData(95)]
    public void ALevelReachedWhileLeavingIsShownAtHome(int steps)
    {
        Purse.SpendToResourcePanel(_game.MakeAmount("Experience", ToSecond), _game.Hero);
        _game.Step(steps);
        _game.Sail();
        _game.Wait(3);
        Assert.Equal(Controls.None, _game.Get<Control>().Taken);

        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        _game.StepUntil(Window.IsShow, "the level that was not seen");
    }

    [Fact]
    public void APresentRisesWhenTheCameraIsThere()
    {
        var fountain = _game.Building("BuildingFountain");
        Reach(5);
        _game.Wait(1);
        _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera to return");
        Reach(6);
        Assert.Equal((false, 0), (fountain.IsLocked, fountain.Level));
        _game.StepUntil(() => fountain.Level == 1, "the fountain");
        Assert.InRange(Vector3.Distance(_game.Loop.Director.Focus.Transform.Position, fountain.Transform.Position), 0, 1);

        // Its next level isn't lost when the game is closed before the camera gets there.
        _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera to return");
        Reach(20);
        Assert.Equal(1, fountain.Level);
        _game.Restart();
        _game.Arrive();
        _game.StepUntil(() => _game.Building("BuildingFountain").Level == 2, "the golden fountain");
    }

    [Fact]
    public void APresentBringsItsRewardEvenIfNobodySeesItRise()
    {
        _game.Get<GameConfig>().GetBuildingData("BuildingFountain")!.AddCurrencyOnBuild = [_game.MakeAmount("Gem", 7)];
        long gems = _game.GetAmount("Gem");
        _game.Sail();
        _game.Give("Experience", _game.Get<GameConfig>().GetLevelsConfigData().GetTotalExperienceForLevel(6));
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        Assert.Equal((1, gems + 7), (_game.Building("BuildingFountain").Level, _game.GetAmount("Gem")));
    }

    /// <summary>Gains the experience for a level, and takes all rewards.</summary>
    private void Reach(int level)
    {
        var levels = _game.Get<GameConfig>().GetLevelsConfigData();
        _game.Give("Experience", levels.GetTotalExperienceForLevel(level) - _game.GetAmount("Experience"));
        _game.StepUntil(() =>
        {
            if (Window.IsShow())
                Window.buttonContinue.Click();
            return _game.Save.LevelUpRaw is { Count: 0 };
        }, "all rewards");
    }

    private void Gain(int experience)
    {
        _game.Give("Experience", experience);
        _game.StepUntil(Window.IsShow, "the window");
    }
}
