/*
 * Starts the game without a window directly on a chosen island and checks that the player has the
 * kinds of soldiers that the way there would have brought.
 */
using Keepshore.Game.Characters;
using Keepshore.Playtest.Harness;
using Xunit;

namespace Keepshore.Game.Tests.Shell;

public sealed class ChosenLevelTests
{
    /// <summary>The goals before the third island ask for swordsmen and archers.</summary>
    [Fact]
    public void AnIslandOpensAtOnceWithTheArmyOfAPlayerWhoGetsThere()
    {
        const string Island = "island_mossfen";
        using var game = new WindowlessGame(new MemoryFileStore(), isDebug: true, more: new ChosenLevel(Island));
        game.Player.WaitUntil(() => game.IsIn(Island), "the island", timeout: 10);
        // The hero is left out, and soldiers of one kind count once, so the size of the army
        // doesn't matter.
        Assert.Equal(["ArcherHunter", "SoldierSword"],
            game.Application.Services.Get<ICharactersController>().Players.Where(static fighter => !fighter.IsMainPlayer)
                .Select(static soldier => soldier.CharacterDataId).Distinct().Order());
        Assert.Empty(game.Faults);
    }
}
