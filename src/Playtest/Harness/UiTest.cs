using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Loop;
using Keepshore.Game.Characters;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Playtest.Harness;

/// <summary>
/// Lets scripts open levels, press buttons and check what is visible: objects by their names, views by their classes. Each check waits until it holds,
/// and fails the script after a timeout.
/// </summary>
/// <remarks>
/// Use names for what a tester sees and describes, such as the text of a label. Otherwise take the view from the services and wait for its state with
/// <see cref="ScriptedPlayer.WaitUntil"/>, as all scenarios do: the compiler then finds what was renamed.
/// </remarks>
public static class UiTest
{
    /// <summary>Opens a level at once, without a loading screen.</summary>
    public static void LoadScene(this ScriptedPlayer player, LevelSwitch levels, string name)
    {
        levels.Load(name);
        player.WaitFor(new SceneLoaded(levels, name));
    }

    /// <summary>Loads the save again and opens the home level.</summary>
    public static void LoadGame(this ScriptedPlayer player, LevelSwitch levels)
    {
        levels.Load(SceneNames.Start);
        player.WaitFor(new SceneLoaded(levels, SceneNames.Start));
        player.WaitLoad();
    }

    /// <summary>Waits for the hero, and then for ten seconds of game time.</summary>
    public static void WaitLoad(this ScriptedPlayer player)
    {
        var (scene, clock) = (player.Loop.Scene, player.Loop.Clock);
        player.WaitUntil(() => scene.FindAll<CharacterView>().Exists(static character => character.IsMainPlayer), "the main player", timeout: 30);
        double end = clock.Time + 10;
        player.WaitUntil(() => clock.Time >= end, "ten seconds of play");
    }

    public static void Press(this ScriptedPlayer player, string buttonName) => player.Press<Button>(buttonName);

    /// <summary>Presses a switch or a tab by its name.</summary>
    public static void PressToggle(this ScriptedPlayer player, string name) => player.Press<Toggle>(name);

    public static void AssertLabel(this ScriptedPlayer player, string id, string text) => player.WaitFor(new LabelTextAppeared(player.Loop.Scene, id, text));

    public static void AssertToggle(this ScriptedPlayer player, string id, bool val) => player.WaitFor(new ToggleValueAppeared(player.Loop.Scene, id, val));

    public static void AssertSlider(this ScriptedPlayer player, string id, float val) => player.WaitFor(new AssertSliderValue(player.Loop.Scene, id, val));

    public static void AssertObjectEulerRotationZ(this ScriptedPlayer player, string id, Interval val)
        => player.WaitFor(new ObjectRotationZCondition(player.Loop.Scene, id, val));

    public static void AssertObjectActive(this ScriptedPlayer player, params ReadOnlySpan<string> ids)
    {
        foreach (string id in ids)
            player.WaitFor(new ObjectAppeared(player.Loop.Scene, id));
    }

    public static void AssertObjectInactive(this ScriptedPlayer player, params ReadOnlySpan<string> ids)
    {
        foreach (string id in ids)
            player.WaitFor(new ObjectDisappeared(player.Loop.Scene, id));
    }

    /// <param name="projectScope">Whether the view belongs to the program and not to the level.</param>
    public static void AssertViewActive<T>(this ScriptedPlayer player, bool projectScope = false, float timeout = 2) where T : UiView
        => player.WaitFor(new UiViewActive<T>(player.Loop.Scene, projectScope), timeout);

    /// <inheritdoc cref="AssertViewActive"/>
    public static void AssertViewInactive<T>(this ScriptedPlayer player, bool projectScope = false, float timeout = 2) where T : UiView
        => player.WaitFor(new UiViewInactive<T>(player.Loop.Scene, projectScope), timeout);

    /// <summary>Starts the definition of a condition for the level's entities of one kind.</summary>
    public static EntityMatchCase<T>.Builder AssertEntityMatch<T>(this ScriptedPlayer player, string conditionName) where T : Entity
        => new EntityMatchCase<T>.Builder(player).SetConditionName(conditionName);

    private static void Press<T>(this ScriptedPlayer player, string name) where T : Widget
    {
        var named = new ObjectAppeared(player.Loop.Scene, name);
        player.WaitFor(named);
        player.WaitFor(new ComponentAccessible<T>(named.Obj));
        player.Press(named.Obj!);
    }
}
