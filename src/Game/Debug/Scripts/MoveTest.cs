using Keepshore.Engine.Composition;
using Keepshore.Engine.Scripts;

namespace Keepshore.Game.Debug.Scripts;

/// <summary>Starts the game from its save and pushes the hero a little each way.</summary>
public static class MoveTest
{
    public static void Test(ScriptedPlayer player, Levels levels)
    {
        player.LoadGame(levels);
        player.MoveOnPlace();
    }
}
