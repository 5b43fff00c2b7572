using Keepshore.Engine.Composition;
using Keepshore.Engine.Scripts;

namespace Keepshore.Game.Debug.Scripts;

/// <summary>Starts the game from its save and moves the hero a little in each direction.</summary>
public static class MoveTest
{
    public static void Test(ScriptedPlayer player, Levels levels)
    {
        player.LoadGame(levels);
        player.MoveOnPlace();
    }
}
