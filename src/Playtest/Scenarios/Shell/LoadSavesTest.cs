using Keepshore.Engine.Composition;
using Keepshore.Engine.Devices;
using Keepshore.Game.Debug.Saves;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Scenarios.Shell;

/// <summary>Loads the copies of saves that the debug console lists: one for each level of the player, in ascending order.</summary>
public static class LoadSavesTest
{
    /// <summary>Saves of lower levels contain too little to be worth a test.</summary>
    private const int FROM_LEVEL = 10;

    private const int EndLevel = 999;

    /// <summary>How often the script looks for a copy, once a second, until the list has arrived.</summary>
    private const int MaxTries = 10;

    public static void Test(ScriptedPlayer player, Levels levels)
    {
        player.LoadGame(levels);
        OpenDebugSavesMenu(player);
        int tries = MaxTries;
        for (int level = FROM_LEVEL; level < EndLevel; level++)
        {
            bool isFound = false;
            for (; !isFound && tries > 0; tries--)
            {
                isFound = PressOnSave(player, level);
                // Also after the last try, so that a list that arrives late still has copies of higher levels.
                if (!isFound)
                    player.Wait(1);
            }
            tries = isFound ? MaxTries : 1;
            if (!isFound)
            {
                player.Loop.Log.Info($"[{nameof(LoadSavesTest)}] SKIP: Save with level {level} not found");
                continue;
            }
            player.WaitLoad();
            OpenDebugSavesMenu(player);
        }
    }

    private static void OpenDebugSavesMenu(ScriptedPlayer player)
    {
        player.HoldKeys(.1f, Key.Backquote);
        player.PressToggle("[DebugConsole] Toggle - Saves");
        player.Press("[DebugConsole] Button - SaveImport");
    }

    /// <returns>False when there is no copy of this level.</returns>
    private static bool PressOnSave(ScriptedPlayer player, int level)
    {
        var list = player.Loop.Scene.Find<UiDebugSavesImportView>()!;
        if (list.SaveInfos.FirstOrDefault(save => save.Level == level) is not { } found)
            return false;
        player.Loop.Log.Info($"[{nameof(LoadSavesTest)}] LOAD: {found.Text}");
        // Clicks directly, because the list may be longer than the screen.
        list.collectionDebugSaveItems.GetItems().First(item => item.caption.Text == found.Text).button.Click();
        player.WaitUntil(() => list.IsGone, $"the game of {found.Text}", timeout: 30);
        return true;
    }
}
