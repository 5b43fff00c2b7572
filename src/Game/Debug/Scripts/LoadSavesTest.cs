using Keepshore.Engine.Composition;
using Keepshore.Engine.Input;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Debug.Saves;

namespace Keepshore.Game.Debug.Scripts;

/// <summary>Plays on with copies of saves, one for each level of the player, from the lowest to the highest.</summary>
public static class LoadSavesTest
{
    /// <summary>Players below it have little that could go wrong.</summary>
    private const int FROM_LEVEL = 10;

    public static void Test(ScriptedPlayer player, Levels levels)
    {
        player.LoadGame(levels);
        int level = FROM_LEVEL;
        while (Find(player, level) is { } save)
        {
            player.Loop.Log.Info($"[{nameof(LoadSavesTest)}] LOAD: {save.Text}");
            player.Loop.Scene.Find<UiDebugSavesImportView>()!.collectionDebugSaveItems.GetItems().First(item => item.caption.Text == save.Text).button.Click();
            player.WaitLoad();
            level = save.Level + 1;
        }
    }

    /// <summary>Opens the list of copies.</summary>
    /// <returns>The copy of this level, or of the next one that has any.</returns>
    private static SaveInfo? Find(ScriptedPlayer player, int level)
    {
        player.HoldKeys(.1f, Key.Backquote);
        player.PressToggle("[DebugConsole] Toggle - Saves");
        player.Press("[DebugConsole] Button - SaveImport");
        return player.Loop.Scene.Find<UiDebugSavesImportView>()!.SaveInfos.Where(save => save.Level >= level).MinBy(static save => save.Level);
    }
}
