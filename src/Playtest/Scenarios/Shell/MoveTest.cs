using Keepshore.Engine.Loop;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Scenarios.Shell;

/// <summary>Loads the save again and moves the hero a little in each direction.</summary>
public static class MoveTest
{
    public static void Test(ScriptedPlayer player, LevelSwitch levels)
    {
        player.LoadGame(levels);
        player.MoveOnPlace();
    }
}
