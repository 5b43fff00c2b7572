/*
 * Opens windows of journeys directly through their presenters instead of playing up to them.
 * ReadMap, Aim and Teach each take one language, while OpenBattleWindows travels once and then
 * goes through all languages itself, calling Teach on the way. Each step closes or hides its
 * window before the next one opens, and ReadMap also puts the level index back, since the windows
 * share one running game.
 */
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Progression.Tutorial;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Playtest.Scenarios.Ui;

/// <summary>The map, the ballista, and windows that open only on journeys.</summary>
internal sealed partial class WindowsScenario
{
    /// <summary>
    /// Borrows the current level index to show the map as it is at index 2. The real index is read
    /// first and set again after closing, or the rest of the run would go on from the wrong island.
    /// </summary>
    private void ReadMap(string language)
    {
        const int FirstHardIsland = 2;
        var window = Services.Get<UiBattleActivateMapView>();
        int next = Scenes.CurrentLevelIndex;
        Scenes.SetCurrentLevelIndex(FirstHardIsland);
        Services.Get<UiBattleActivateMapViewPresenter>().Open();
        Look($"map-{language}");
        Close(window, window.buttonClose);
        Scenes.SetCurrentLevelIndex(next);
    }

    /// <summary>Shows the ballista's panel, with more shots than it ever has, and the hint for aiming.</summary>
    private void Aim(string language)
    {
        var window = Services.Get<UiBallistaViewPresenter>();
        window.ShowPanel(7);
        window.ShowAttackButton(true);
        Look($"ballista-{language}");
        window.HidePanel();
        Services.Get<IUiJoystickTutorialViewPresenter>().ActivateScreenHelp(null, "hint_aim");
        Look($"aim-{language}");
        Player.WalkTo(0, -16);
    }

    /// <summary>Shows the page about fighting, which the player sees only once.</summary>
    private void Teach(string language)
    {
        var lesson = Player.Loop.Scene.Find<TsShowUiHelp>()!;
        // It may still be open since the landing.
        lesson.Complete();
        // Activate is meant to run once, so the lesson is marked as not complete before each
        // language shows it again.
        lesson.SetIsComplete(false);
        lesson.Activate();
        // The lesson brings its own delay, so the picture has to wait at least that long.
        Player.Wait(lesson.delayActivateSeconds);
        Look($"battle-lesson-{language}");
        lesson.Complete();
    }

    private void OpenBattleWindows(ILocalizationProvider localization)
    {
        // Needed before the loop, because the lesson, the weapon and the battle's trigger zone are
        // looked up in the current scene and taken as present.
        GoAbroad();
        foreach (string language in localization.GetAvailableLanguages)
        {
            localization.ChangeLanguage(language);
            // As if all soldiers had fallen.
            var countdown = Services.Get<UiLevelNumberView>().defeatTimerRoot;
            // Switches the timer's root on by hand for one picture and off again, so no soldier
            // has to fall.
            countdown.IsActive = true;
            Look($"battle-{language}");
            countdown.IsActive = false;
            Services.Get<UiLeaveViewPresenter>().Open();
            Look($"battle-leave-{language}");
            Close(Services.Get<UiLeaveView>());
            Teach(language);
            Services.Get<UiWeaponRewardPresenter>().Open(Player.Loop.Scene.Find<OcRwWeapon>()!.Entity, afterDeath: true);
            Look($"battle-fallen-{language}");
            Close(Services.Get<UiWeaponReward>());
            var map = Services.Get<UiBattleActivateMapView>();
            Services.Get<UiBattleActivateMapViewPresenter>().Open();
            Look($"battle-home-{language}");
            Close(map, map.buttonClose);
            // Opens the same window twice, first for the start of a battle and then for sailing.
            // It is hidden only after the second picture.
            foreach (bool isTravel in (bool[])[false, true])
            {
                Services.Get<UiBattleActivateViewPresenter>().Open(Player.Loop.Scene.Find<StartBattleTriggerZone>()!, isTravel);
                Look($"battle-{(isTravel ? "sail" : "start")}-{language}");
            }
            Services.Get<UiBattleActivateViewPresenter>().Hide();
            Services.Get<UiVictoryViewPresenter>().Open();
            Player.Wait(2);
            Look($"victory-{language}");
            Services.Get<UiVictoryViewPresenter>().Hide();
            Services.Get<UiDefeatViewPresenter>().Open();
            Player.Wait(2);
            Look($"defeat-{language}");
            Services.Get<UiDefeatViewPresenter>().Hide();
            // Brings back what the windows have hidden, so that the next language starts with the
            // same screen.
            Services.Get<IWindowsController>().RestoreHidden();
        }
    }
}
