/*
 * Walks the hero by key and by target, builds a house, follows the camera to the next plot and
 * switches the language. Play takes the steps in sequence, and each wait holds the script until
 * the game shows the result of the input before it. ChangeLanguage comes last, so the earlier
 * pictures are in the language the game started with.
 */
using Keepshore.Engine.Devices;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Playtest.Scenarios.Tours;

/// <summary>Plays the first minutes on the home island: a walk, some wood, a house, and another language in the settings.</summary>
internal sealed class WalkScenario : BuilderScenario
{
    /// <summary>It shows the game as players see it.</summary>
    public override bool NeedsEveryFrame => true;

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Player.Wait(1);
        Shot("arrival");
        // The start is stored because the key press is judged by distance: from X = 0, the hero
        // must get beyond X = 1.
        float start = Player.Hero.Transform.Position.X;
        Player.HoldKeys(.5f, Key.D);
        Player.WaitUntil(() => Player.Hero.Transform.Position.X > start + 1, "a step to the right");
        Player.WalkTo(0, -1.5f);
        Player.Wait(1.2f);
        Shot("castle");

        Build("BuildingHouse1", "house");
        // Waits for the flight to begin, so that the 1.5 seconds below are counted from its start
        // and the picture shows it under way.
        Player.WaitUntil(() => !Player.Loop.Director.IsIdle, "a flight to the next plot");
        Player.Wait(1.5f);
        Shot("next-plot");
        WaitForView();
        Player.WalkTo(0, -14);

        ChangeLanguage();
    }

    private void ChangeLanguage()
    {
        var view = Services.Get<UiSettingsView>();
        var localization = Services.Get<ILocalizationProvider>();
        Player.Press(Services.Get<UiSettingsOpenView>().buttonSettings.Object);
        Player.WaitUntil(view.IsShow, "the settings");
        Player.Press(view.buttonSelectLanguage.Object);
        Player.WaitUntil(view.uiLangSelectView.IsShow, "the languages");
        Player.Wait(.7f);
        Shot("languages");
        // Read before the choice, so that the wait can notice the change. The last entry of the
        // list must therefore be a language other than the current one.
        string before = localization.GetCurrentLanguage();
        Player.Press(view.uiLangSelectView.Object.FindAll<UiSettingsItemLang>().Last().buttonSelect.Object);
        Player.Press(view.uiLangSelectView.buttonOk.Object);
        Player.WaitUntil(() => localization.GetCurrentLanguage() != before, "another language");
        Player.Wait(.7f);
        Shot("settings");
        Close(view);
    }
}
