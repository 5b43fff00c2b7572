using Keepshore.Engine.Devices;
using Keepshore.Engine.Loop;
using Keepshore.Game.Debug.Saves;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Scenarios.Shell;

/// <summary>Loads the copies of saves that the debug console lists: one for each level of the player, in ascending order.</summary>
public static class LoadSavesTest
{
    /// <summary>Saves of lower levels contain too little to be worth a test.</summary>
    private const int FROM_LEVEL = 10;

    /// <summary>How often the script looks for a copy, once a second, until the list has arrived.</summary>
    private const int MaxTries = 10;

    /// <exception cref="ScriptException">The list has no copy to load.</exception>
    public static void Test(ScriptedPlayer player, LevelSwitch levels)
    {
        player.LoadGame(levels);
        OpenDebugSavesMenu(player);
        var (tries, last, isAnyFound) = (MaxTries, FROM_LEVEL, false);
        for (int level = FROM_LEVEL; level <= last; level++)
        {
            bool isFound = false;
            for (; !isFound && tries > 0; tries--)
            {
                var list = player.Loop.Scene.Find<UiDebugSavesImportView>()!;
                last = Math.Max(last, list.SaveInfos.Select(static save => save.Level).DefaultIfEmpty().Max() + 1);
                isFound = PressOnSave(player, list, level);
                // Also after the last try, so that a list that arrives late still has copies of higher levels.
                if (!isFound)
                    player.Wait(1);
            }
            tries = isFound ? MaxTries : 1;
            isAnyFound |= isFound;
            if (!isFound)
            {
                player.Loop.Log.Info($"[{nameof(LoadSavesTest)}] SKIP: Save with level {level} not found");
                continue;
            }
            player.WaitLoad();
            OpenDebugSavesMenu(player);
        }
        if (!isAnyFound)
            throw new ScriptException($"There is no copy of a game from level {FROM_LEVEL} on. The script \"stages\" makes some");
    }

    public static void OpenDebugSavesMenu(ScriptedPlayer player)
    {
        player.HoldKeys(.1f, Key.Backquote);
        player.PressToggle("[DebugConsole] Toggle - Saves");
        player.Press("[DebugConsole] Button - SaveImport");
    }

    /// <returns>False when there is no copy of this level.</returns>
    private static bool PressOnSave(ScriptedPlayer player, UiDebugSavesImportView list, int level)
    {
        if (list.SaveInfos.FirstOrDefault(save => save.Level == level) is not { } found)
            return false;
        player.Loop.Log.Info($"[{nameof(LoadSavesTest)}] LOAD: {found}");
        // Clicks directly, because the list may be longer than the screen.
        list.collectionDebugSaveItems.GetItems().First(item => item.caption.Text == found.Text).button.Click();
        player.WaitUntil(() => list.IsGone, $"the game of {found.Text}", timeout: 30);
        return true;
    }
}
