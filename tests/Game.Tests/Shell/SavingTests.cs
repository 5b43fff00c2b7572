/*
 * Checks when the save reaches the disk, what happens when the disk is slow, full or damaged, and
 * which state may be written at all. The tests change the save, fire SignalSaveGame or call
 * SaveNow, let game time pass with Wait or Step, and then look at the fixture's files. Many begin
 * with Settle, so that a write left from the start is not mistaken for the one under test. Setting
 * IsReadOnly makes writes fail, while a pending task in Disk holds them back.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Storage;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;
using Keepshore.Game.Services.Scenes;
using Keepshore.UnderFire;
using Xunit;

namespace Keepshore.Game.Tests.Shell;

public sealed class SavingTests : IDisposable
{
    private readonly GameFixture _game = new();

    /// <summary>
    /// Null while there is no save file. It returns the stored array itself, so comparing
    /// references shows whether a write has replaced it, even with equal content.
    /// </summary>
    private byte[]? Main => _game.Files.Files.GetValueOrDefault(GameDataDao.FileName);

    [Fact]
    public void ABurstOfRequestsMakesOneWriteTwoSecondsAfterTheFirst()
    {
        Settle();
        // The player has looked at another window before.
        _game.Application.SetFocus(false);
        _game.Application.SetFocus(true);
        // This is longer than the two seconds of delay, so a write caused by the change of focus
        // is over before the comparison begins.
        _game.Wait(2.2f);
        var before = Main;
        // A request in each step must not push the write back: it is due two seconds after the
        // first one, which the three steps below the loop allow for.
        for (int i = 0; i < 120; i++)
        {
            _game.Fire(new SignalSaveGame());
            Assert.Same(before, Main);
            _game.Step();
        }
        _game.Step(3);
        var written = Main;
        Assert.NotSame(before, written);
        // If each request had a delay of its own, the later ones would write again within these
        // 1.9 seconds.
        _game.Wait(1.9f);
        Assert.Same(written, Main);
    }

    [Fact]
    public void TheGameRunsWhileTheDiskWrites()
    {
        Settle();
        var disk = new TaskCompletionSource();
        // Writes now wait for this task, so the file keeps its old content until SetResult, while
        // the game's time goes on.
        _game.Files.Disk = disk.Task;
        int before = ReadMission();
        foreach (int mission in (int[])[5, 6])
        {
            // The write of mission 5 is already held by the disk when 6 is requested. Both have to
            // arrive, in this order.
            _game.Save.MissionIndex = mission;
            _game.Fire(new SignalSaveGame());
            _game.Wait(2.1f);
            Assert.Equal(before, ReadMission());
        }
        disk.SetResult();
        _game.StepUntil(() => ReadMission() == 5, "the first save");
        _game.StepUntil(() => ReadMission() == 6, "the next one");
    }

    [Theory]
    [InlineData("uses another window")]
    [InlineData("travels")]
    [InlineData("closes the game")]
    public void PendingChangesAreWrittenWhenThePlayerLeaves(string how)
    {
        Settle();
        // The journey starts before the change is made, so the request falls into a journey
        // already under way.
        if (how == "travels")
            _game.Get<ISceneController>().LoadTravelLevel(0);
        _game.Step(30);
        _game.Save.MissionIndex = 5;
        // The player leaves before this request causes a write by itself.
        _game.Fire(new SignalSaveGame());
        if (how == "uses another window")
            _game.Application.SetFocus(false);
        else if (how == "travels")
            _game.StepUntil(() => _game.Scene != SceneNames.Home, "another scene");
        else
            _game.Close();
        // The file is read without another wait, so leaving has to include the end of the write.
        Assert.Equal(5, ReadMission());
    }

    [Fact]
    public void ARefusedWriteIsRepeatedAndReportedOnce()
    {
        Settle();
        _game.Files.IsReadOnly = true;
        _game.Save.MissionIndex = 7;
        _game.Fire(new SignalSaveGame());
        // Seven seconds leave time for repeated attempts after the first refusal at about two
        // seconds, yet only one notice may appear.
        _game.Wait(7);
        Assert.Single(_game.Notices);
        _game.Files.IsReadOnly = false;
        // No new request is fired, so mission 7 can reach the file only because the game repeats
        // the write by itself.
        _game.Wait(2.1f);
        Assert.Equal(7, ReadMission());
        _game.Press("OK");
        Assert.Empty(_game.Notices);
    }

    /// <summary>Otherwise a player who was told once plays on for hours, and loses them when he closes the game.</summary>
    [Fact]
    public void ADiskThatFillsUpAgainIsReportedAgain()
    {
        Settle();
        for (int i = 0; i < 2; i++)
        {
            _game.Files.IsReadOnly = true;
            _game.Fire(new SignalSaveGame());
            _game.Wait(7);
            Assert.Single(_game.Notices);
            _game.Press("OK");
            _game.Files.IsReadOnly = false;
            // The repeated write succeeds here and ends the first trouble. Only then may the next
            // refusal, in the second round, bring a notice again.
            _game.Wait(2.1f);
        }
    }

    /// <summary>The disk is slow and refuses some writes.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void NothingIsLostInAnyOrderOfSavingLeavingAndReturning(int seed)
    {
        // The seed fixes the order of actions, so a failing run can be repeated. last numbers the
        // changes, and the same number goes into the save and the preferences, so both can be
        // checked after a restart.
        var (random, disk, last) = (new Random(seed), new TaskCompletionSource(), 0);
        Settle();
        for (int i = 0; i < 40; i++)
        {
            int action = random.Next(8);
            // Actions 0 to 3 may run while a write is still held, so changes and time pass on a
            // slow disk. Actions 4 to 7 release it first, since they replace the task or can make
            // the game wait for the disk.
            if (action > 3)
                FinishWriting();
            switch (action)
            {
                case 0 or 1:
                    _game.Save.PurchaseTransactionsId = [$"{++last}"];
                    _game.Fire(new SignalSaveGame());
                    _game.Get<Preferences>().Set("last", last);
                    _game.Get<Preferences>().BeginSave();
                    break;
                case 2 or 3:
                    _game.Wait(random.NextSingle() * 3);
                    break;
                case 4:
                    _game.Files.Disk = (disk = new()).Task;
                    break;
                case 5:
                    _game.Application.SetFocus(false);
                    _game.Application.SetFocus(true);
                    break;
                // Sailing needs the home island. Elsewhere a 6 falls through to the default, as a
                // 7 does, and restarts the game.
                case 6 when _game.Scene == SceneNames.Home:
                    _game.Sail();
                    break;
                default:
                    ComeBack();
                    break;
            }
        }
        FinishWriting();
        ComeBack();

        // The game waits for the disk when the player leaves, so a held write has to end before. It may be refused.
        void FinishWriting()
        {
            // Chance decides whether the held write is refused. The flag is set only around the
            // release, so the disk accepts writes again afterwards and a refused one can be
            // repeated.
            _game.Files.IsReadOnly = random.Next(2) == 0;
            // The task may have ended in an earlier round, and SetResult would then throw.
            disk.TrySetResult();
            _game.Files.IsReadOnly = false;
        }

        void ComeBack()
        {
            _game.Restart();
            _game.Arrive();
            // Before the first change the list of purchases is empty; "0" takes its place and
            // matches last, which is still 0.
            Assert.Equal((last, $"{last}"), (_game.Get<Preferences>().GetInt("last"), _game.Save.PurchaseTransactionsId.LastOrDefault() ?? "0"));
        }
    }

    [Fact]
    public void AnUnreadableSaveIsKeptAndANewGameStarts()
    {
        Settle();
        // The game is closed first, because its own write on leaving could otherwise replace the
        // damaged bytes set below.
        _game.Close();
        _game.Files.Files[GameDataDao.FileName] = [1, 2, 3];
        // The backup is unreadable as well, so the game cannot fall back on it.
        _game.Files.Files[GameDataDao.FileName + ".bak"] = [4];
        _game.Restart();
        Settle();
        Assert.Single(_game.Notices);
        Assert.True(_game.Get<IGameDataController>().IsDefaultData);
        Assert.Equal(1, _game.Save.LaunchCount);
        // Two files with "damaged" in their names match the two unreadable ones, so the player's
        // old data is not thrown away.
        Assert.Equal(2, _game.Files.Files.Keys.Count(name => name.Contains("damaged")));
        _game.Restart();
        Settle();
        // A count of 2 shows that the new game was written and that the second start loaded it
        // instead of beginning afresh.
        Assert.Equal(2, _game.Save.LaunchCount);
    }

    [Fact]
    public void NothingIsWrittenWhileTheSaveIsOnlyPartlyApplied()
    {
        // Broken has to be given to the constructor, so this test makes its own fixture instead of
        // using _game.
        using var game = new GameFixture(installers: [new Broken()]) { ExpectsFaults = true };
        game.StepUntil(() => game.Notices.Any(), "a notice");
        game.Fire(new SignalSaveGame());
        // Five seconds exceed the delay of a request, and closing normally writes too. Neither may
        // create a file from a half-applied save, which would lose progress.
        game.Wait(5);
        game.Close();
        Assert.False(game.Files.Exists(GameDataDao.FileName));
    }

    [Fact]
    public void ALevelThatAppliesTheSaveAllowsWritingAgain()
    {
        var broken = new Broken();
        using var game = new GameFixture(installers: [broken]) { ExpectsFaults = true };
        game.StepUntil(() => game.Notices.Any(), "a notice");
        Assert.False(game.Get<IGameDataController>().SaveNow());
        broken.IsRepaired = true;
        // Repairing the service is not enough: the save has to be applied again, which happens
        // while a level loads. SaveNow succeeds after that.
        game.Get<ISceneController>().LoadGameLevel();
        game.Arrive();
        Assert.True(game.Get<IGameDataController>().SaveNow());
        Assert.True(game.Files.Exists(GameDataDao.FileName));
    }

    [Fact]
    public void SavingNowReportsWhetherItSucceeded()
    {
        Settle();
        _game.Save.MissionIndex = 3;
        _game.Files.IsReadOnly = true;
        Assert.False(_game.Get<IGameDataController>().SaveNow());
        _game.Files.IsReadOnly = false;
        // The refused attempt leaves the change in memory, so this second call writes mission 3.
        Assert.True(_game.Get<IGameDataController>().SaveNow());
        Assert.Equal(3, ReadMission());
    }

    [Fact]
    public void AKilledGameRestoresEverythingWritten()
    {
        using var trial = new Trial(seed: 1);
        trial.Run(kills: 5);
        // Without this check a run in which nothing was written would pass too.
        Assert.True(trial.Writes > 0);
    }

    [Fact]
    public void TheGameStartsWithDamagedFilesAndReportsThem() => Assert.Empty(new DamagedStarts(seed: 1).Run(60));

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEndingLevelWritesNothingIntoANewSave(bool isImported)
    {
        Settle();
        // Mission 9 belongs to the running level and must not turn up in the new save.
        _game.Save.MissionIndex = 9;
        if (isImported)
            _game.Get<IGameDataLoadController>().SetCloudSave(new GameDataVo { MissionIndex = 4 });
        else
            _game.Get<IGameDataController>().Reset();
        int expected = isImported ? 4 : 0;
        // The ending level still changes its data. If that reached the file, the mission read
        // below would be one too high, or 10.
        _game.Save.MissionIndex++;
        // Writes the new save, and returns false because the progress of the running level is not on the disk.
        Assert.False(_game.Get<IGameDataController>().SaveNow());
        Assert.Equal(expected, ReadMission());
        // Loading a level takes the new save into use. From then on the game's state and the file
        // belong together, and SaveNow returns true.
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        Assert.Equal((expected, 0), (_game.Save.MissionIndex, _game.Save.LastLevelIndex));
        Assert.True(_game.Get<IGameDataController>().SaveNow());
    }

    [Fact]
    public void ASaveThatCannotBeWrittenAgainIsRefused()
    {
        Settle();
        // Each document has a null where the game needs an object: a missing part, an empty entry
        // in a list and a missing list. NextGameData stays null, as none of them is accepted for
        // the next level.
        foreach (var document in (GameDataVo[])[new() { LevelVo = null! }, new() { Offers = [null!] }, new() { MarketOrders = null! }])
            _game.Get<IGameDataLoadController>().SetCloudSave(document);
        Assert.Null(_game.Get<IGameDataLoadController>().NextGameData);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>A service that fails to apply the save until it is repaired.</summary>
    private sealed class Broken : IInstaller, ISetLoadedData
    {
        public bool IsRepaired { get; set; }

        /// <summary>
        /// Registers this very object, so a test that keeps a reference can switch IsRepaired while
        /// the game runs.
        /// </summary>
        public void Install(Bindings bind) => bind.Instance<ISetLoadedData>(this);

        public void SetLoadedData(GameDataVo data, bool useDefaultData)
        {
            if (!IsRepaired)
                throw new InvalidOperationException("The save cannot be applied");
        }
    }

    /// <summary>Waits until the game has opened the home island and written everything.</summary>
    private void Settle()
    {
        // Arrive is called only when the game is not at home yet, so Settle can be used at any
        // point of a test.
        if (_game.Scene != SceneNames.Home)
            _game.Arrive();
        _game.Wait(2.2f);
    }

    /// <summary>
    /// Unwraps the versioned bytes first and then converts their Data into a save. It needs a
    /// readable file to exist, because the ! marks check nothing at run time.
    /// </summary>
    private int ReadMission()
    {
        var file = VersionedBytes.ConvertFromBytes(Main!)!;
        return new GameDataConverter().FromBytes(file.Data)!.MissionIndex;
    }
}
