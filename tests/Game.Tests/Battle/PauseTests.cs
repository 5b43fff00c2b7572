/*
 * Checks that a battle stands still while a window is open and goes on once it is closed. The
 * settings window serves as the pause, during which Clock.Scale is 0 while Wait lets the test run
 * on. StartFight puts the hero into a fight that is under way, so that a failed pause would show.
 * Fighters describes that fight by names, positions and health, to be compared before and after.
 */
using System.Numerics;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Settings;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>A battle stands still behind every window, however it is opened and left.</summary>
public sealed class PauseTests : IslandTests
{
    private UiSettingsView Settings => Game.Get<UiSettingsView>();

    [Fact]
    public void NobodyMovesOrLosesHealthBehindAWindow()
    {
        StartFight();
        for (int i = 0; i < 5; i++)
        {
            Game.Get<UiSettingsViewPresenter>().Open();
            Game.Step(2);
            // ToList keeps this moment. Without it, the sequence would be read anew at each
            // comparison and would equal itself.
            var before = Fighters().ToList();
            // One window over another: the battle goes on only when the last one is closed.
            Game.Press(Settings.buttonQuit);
            Game.Wait(3);
            Game.Press(Game.Get<UiLeaveView>().buttonClose);
            Game.Wait(3);
            Assert.Equal(before, Fighters());
            Game.Press(Settings.buttonClose);
            Game.StepUntil(() => !before.SequenceEqual(Fighters()), "the battle", timeout: 1);
            // At another moment of their blows.
            Game.Wait(.37f);
        }
        // Five rounds of nested windows must leave the speed as it was.
        Assert.Equal(1, Game.Loop.Clock.Scale);
    }

    [Fact]
    public void TheCountdownToDefeatWaitsToo()
    {
        LoseArmy();
        Game.StepUntil(() => Game.Get<DefeatCountdown>().IsRunning, "the countdown");
        Game.Get<UiSettingsViewPresenter>().Open();
        Game.Wait(1);
        string left = Game.Get<UiLevelNumberView>().textDefeatTimer.Text;
        Game.Wait(CountdownSeconds * 2);
        // Twice the whole countdown has passed behind the window, and the displayed time must be
        // the same.
        Assert.Equal((BattleOutcome.Open, left), (Battle.Outcome, Game.Get<UiLevelNumberView>().textDefeatTimer.Text));
        Game.Press(Settings.buttonClose);
        Game.StepUntil(() => Battle.Outcome == BattleOutcome.Lost, "the defeat", CountdownSeconds + 1);
    }

    /// <summary>Testers may have changed the speed, which must survive a pause that ends with the level.</summary>
    [Fact]
    public void APausedLevelCanBeLeft()
    {
        Game.Loop.Clock.Scale = 2;
        StartFight();
        Game.Get<UiSettingsViewPresenter>().Open();
        Game.Wait(1);
        Assert.Equal(0, Game.Loop.Clock.Scale);
        Game.Get<ISceneController>().LoadGameLevel();
        Game.Wait(.6f);
        Assert.True(Game.Get<UiLoadingClouds>().cloudAnimator.IsPlaying("CloudsOn"));
        Game.Arrive();
        // The pause has ended with the level, and the speed must be back at 2, not at the usual 1.
        Assert.Equal(2, Game.Loop.Clock.Scale);
        Game.WalkTo(0, -18);
    }

    /// <summary>An advert that the player has asked for comes from a window, and therefore during a pause.</summary>
    [Fact]
    public void OnlyAnAdvertThatThePlayerWantsComesDuringABattle()
    {
        var (adverts, shown, isEarned) = (Game.Get<IAdController>(), new List<string>(), false);
        adverts.OnShowInterstitial.Subscribe(shown.Add);
        // The battle is still open, so this advert must not appear.
        Game.Fire(new SignalShowInterstitial("battle"));
        Game.Get<UiSettingsViewPresenter>().Open();
        Game.Wait(2);
        adverts.ShowRewarded("recruits", result => isEarned = result);
        Game.StepUntil(() => isEarned, "the reward", timeout: 5);
        Game.Press(Settings.buttonClose);
        Win();
        Game.Fire(new SignalShowInterstitial("victory"));
        Game.Wait(2);
        // The first request must be dropped and not postponed, or it would be listed before this
        // one.
        Assert.Equal(["victory"], shown);
    }

    private void StartFight()
    {
        Game.Get<BattleStart>().BattleActivateLogic();
        // The raider with the lowest Z is the first on the way. The hero is put two units in front
        // of him.
        Game.Put(Characters.Enemies.MinBy(static enemy => enemy.Transform.Position.Z)!.Transform.Position - new Vector3(0, 0, 2));
        float health = Characters.PlayerMain!.MaxHealth;
        // Full health serves as the mark, so the method returns as soon as the hero has been hit
        // once.
        Game.StepUntil(() => Characters.PlayerMain!.Health.Value < health, "the first blow");
    }

    private IEnumerable<(string, Vector3, float)> Fighters()
        => Characters.Players.Concat(Characters.Enemies).Select(static fighter => (fighter.Object.Name, fighter.Transform.Position, fighter.Health.Value));
}
