/*
 * Checks that a game can be started at a prepared stage and that the result matches real play. One
 * test starts the stages of PreparedGame.All and compares buildings, purse and mission with what
 * was asked for. Another plays a short stretch in a Town, prepares the same stage directly and
 * compares both saves as text through Read. The last expects an impossible stage to throw.
 */
using System.Text.RegularExpressions;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Tutorial;
using Keepshore.Game.Tests.Buildings;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Playtest;

public sealed class PreparedGameTests
{
    public static readonly TheoryData<PreparedGame> Games = [.. PreparedGame.All];

    [Theory]
    [MemberData(nameof(Games), DisableDiscoveryEnumeration = true)]
    public void EachStageCanBeReached(PreparedGame prepared)
    {
        using var game = new GameFixture(stage: prepared);
        game.Arrive();
        // The id stands on both sides so that a failure names the building or currency, not just
        // two numbers.
        foreach (var (id, level) in prepared.Buildings)
            Assert.Equal((id, level), (id, game.Building(id).Level));
        foreach (var (id, amount) in prepared.Purse)
            Assert.Equal((id, amount), (id, game.GetAmount(id)));
        Assert.True(game.Save.PlayerLevel >= prepared.PlayerLevel);
        // Prepared missions count from 1 and the save's index from 0, so mission 4 is index 3.
        Assert.Equal((prepared.Mission, false), (game.Save.MissionIndex + 1, game.Save.HasMissionActiveReward));
    }

    [Fact]
    public void APreparedSaveEqualsThatOfAPlayer()
    {
        using var town = new Town();
        foreach (string id in (string[])["BuildingHouse1", "BuildingTradeTent"])
        {
            town.Build(id);
            // Otherwise the hero would continue to pay for the next level.
            town.StepAside();
        }
        town.Game.StepUntil(() => town["CharacterLevel"].Level == 2, "the second level");
        // The reward of the level is still flying.
        town.Game.Wait(8);
        foreach (var step in town.Game.Loop.Scene.FindAll<TutorialStep>().Where(static step => !step.IsComplete))
            step.Complete();
        // Taken before the game closes and handed to the prepared one, so chance differences in
        // earnings can't spoil the comparison.
        var purse = town.Game.Get<ICurrencyController>().Currencies.ToDictionary();
        string played = Read(town.Game);
        town.Game.Close();

        using var prepared = new GameFixture(stage: new PreparedGame
        {
            Buildings = new() { ["BuildingHouse1"] = 1, ["BuildingTradeTent"] = 1 }, Mission = 4, Purse = purse,
        });
        Assert.Equal(played, Read(prepared));
    }

    /// <summary>The castle's second level requires a higher level of the player.</summary>
    [Fact]
    public void AnUnreachableStageIsRefused()
        => Assert.Throws<ScriptException>(static () => new GameFixture(stage: new PreparedGame { Buildings = new() { ["Castle"] = 2 } }));

    /// <summary>Returns the save after a restart, without its times and the random ids of the hero's gear.</summary>
    private static string Read(GameFixture game)
    {
        // Both games pass through the same restart, so what is compared has been written and
        // loaded again.
        game.Restart();
        game.Arrive();
        string save = Regex.Replace(game.Save.ToJson(), "\"\\d{4}-\\d\\d-\\d\\dT[^\"]*\"|(?<=\"LastUsedTime\":)\\d+", "time");
        // Replaces the id throughout the text, so places that refer to the item match too.
        foreach (string guid in game.Save.InventoryItems.Keys)
            save = save.Replace(guid, "item");
        // Breaks the save into short lines, which makes a difference easier to find when the
        // comparison fails.
        return save.Replace(",", ",\n");
    }
}
