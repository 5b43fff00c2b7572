/*
 * Tests which balance migrations run when a save meets a newer application version, and what three
 * of them do to the save. The first test goes through the game's own start: Start registers fake
 * strategies as assets, and each one that runs adds a line to the shared list _ran. The other
 * tests skip the choice by version: they edit the save, inject a real migration by hand and call
 * Migrate. Both ways need the game from Start, which has already arrived and which the test must
 * dispose.
 */
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Migrations;
using Xunit;

namespace Keepshore.Game.Tests.Data;

public sealed class BalanceMigrationTests
{
    private readonly List<string> _ran = [];

    [Fact]
    public void ASaveGetsTheMigrationsSinceItsVersionOnce()
    {
        using var game = Start("0.14.2");
        game.ExpectsFaults = true;
        // The first arrival runs nothing, although a strategy for 0.14.2 exists, since the save
        // already begins at that version.
        Assert.Empty(_ran);
        Assert.Equal("0.14.2", game.Save.ApplicationVersion);

        game.Version = "0.15.1";
        game.Restart();
        game.Arrive();
        // A failing migration must neither stop the others nor make them run again.
        Assert.Equal(["0.15.0", "0.15.0 fails", "0.15.1"], _ran);
        Assert.Equal("0.15.1", game.Save.ApplicationVersion);
        // The saved version now equals the running one, so a second start finds nothing to do, not
        // even the strategy that threw.
        game.Restart();
        game.Arrive();
        Assert.Equal(3, _ran.Count);
    }

    [Theory]
    [InlineData(8, 5)]
    [InlineData(2, 0)]
    [InlineData(9, 9)]
    public void PlayersBeforeACertainMissionMoveBack(int index, int expected)
    {
        // Mission numbers count from 1 and the index from 0: index 8 is mission 9 and goes back to
        // 5, while index 9 is mission 10 and stays. Index 2 would become -1 and stops at 0.
        using var game = Start("0.1.0");
        game.Save.MissionIndex = index;
        var migration = new MissionMigration { beforeMissionNumber = 10, backSteps = 3 };
        game.Services.Inject(migration);
        migration.Migrate();
        Assert.Equal(expected, game.Save.MissionIndex);
    }

    [Theory]
    [InlineData(40, "Complete_X_Orders", true)]
    [InlineData(40, "", false)]
    [InlineData(20, "Complete_X_Orders", false)]
    [InlineData(11, "Complete_X_Orders", true)]
    public void AReplacedMissionCountsAsReachedIfThePlayerHasBegunIt(int index, string begun, bool isReached)
    {
        using var game = Start("0.1.0");
        (game.Save.MissionIndex, game.Save.MissionProgress) = (index, new MissionProgressDto(begun, 0));
        // Index 40 is mission 41, within the range from 31 on, and index 11 is mission 12, which
        // is listed. Index 20 is mission 21 and neither, so it gets no reward even when begun.
        var migration = new BegunMissionMigration { fromMissionNumber = 31, missionNumbers = [12] };
        game.Services.Inject(migration);
        migration.Migrate();
        Assert.Equal(isReached, game.Save.HasMissionActiveReward);
    }

    /// <summary>The lesson had levels for 10, 20, 30 … coins, and now has fewer. What is left of the money comes back.</summary>
    [Theory]
    [InlineData(0, false, false)]
    [InlineData(0, true, true)]
    [InlineData(3, false, true)]
    public void LevelsThatALessonNoLongerHasAreRefunded(int more, bool isLearning, bool isRefunded)
    {
        const EUpgradeSequenceType Lesson = EUpgradeSequenceType.ObjectsDamageItemTypePickaxe;
        using var game = Start("0.1.0");
        var levels = game.Get<GameConfig>().GetUpgradeSequences().First(static lesson => lesson.Type == Lesson).Sequence;
        game.Save.MainPlayerUpgrades = [new() { Type = Lesson, Level = levels.Count + more, TimerActive = isLearning }];
        long price = levels.Sum(static level => level.Price[0].Amount);
        // The first former price equals the sum of today's prices and the rest of the kept levels
        // cost 0, so the kept levels cost the same before and after. Just the 10, 20, 30 and 40 of
        // the removed levels can lead to a refund.
        var migration = new LessonMigration { lesson = Lesson, formerPrices = [(int)price, .. Enumerable.Repeat(0, levels.Count - 1), 10, 20, 30, 40] };
        game.Services.Inject(migration);
        long before = game.GetAmount(GameConfig.REGULAR_COINS);
        migration.Migrate();
        // A level being learnt is already paid for and counts as one more: three extra levels give
        // 10 + 20 + 30 = 60, and a running timer on the last kept level gives 10.
        int refund = isRefunded ? Enumerable.Range(1, more + (isLearning ? 1 : 0)).Sum(static level => level * 10) : 0;
        Assert.Equal((levels.Count, false, before + refund),
            (game.Save.MainPlayerUpgrades[0].Level, game.Save.MainPlayerUpgrades[0].TimerActive, game.GetAmount(GameConfig.REGULAR_COINS)));
    }

    private GameFixture Start(string version)
    {
        var game = new GameFixture(
            assets =>
            {
                // The order is mixed on purpose of the check: the expected list is sorted by
                // version. Left out are "soon", which is no version, 0.14.2, which the save
                // already has, 0.16.0, which is above the running version, and the entry that is
                // switched off. The record's text serves as asset name, so the three entries for
                // 0.15.0 get different paths.
                foreach (var setup in (Setup[])[new("soon"), new("0.15.1"), new("0.14.2"), new("0.15.0"), new("0.15.0", Fails: true), new("0.16.0"),
                    new("0.15.0", IsOn: false)])
                    assets.Add($"{ABalanceMigrationStrategy.Folder}/{setup}", new Strategy(setup, _ran));
            },
            version: version);
        game.Arrive();
        return game;
    }

    private sealed record Setup(string Version, bool Fails = false, bool IsOn = true);

    private sealed class Strategy : ABalanceMigrationStrategy
    {
        private readonly Setup _setup;
        private readonly List<string> _ran;

        public Strategy(Setup setup, List<string> ran) => (_setup, _ran, version, isActive) = (setup, ran, setup.Version, setup.IsOn);

        public override void Migrate()
        {
            // Noted before the throw, so that a failed run is counted too and a repetition would
            // show.
            _ran.Add(_setup.Fails ? $"{version} fails" : version);
            if (_setup.Fails)
                throw new InvalidOperationException("No such building");
        }
    }
}
