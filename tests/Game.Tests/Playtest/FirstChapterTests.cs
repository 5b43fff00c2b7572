using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Keepshore.Playtest.Records;
using Xunit;

namespace Keepshore.Game.Tests.Playtest;

/// <summary>Plays the first chapter to check its times and its goods.</summary>
public sealed class FirstChapterTests
{
    /// <summary>Minimum number of steps between two moments.</summary>
    private const int Interval = 1000;

    private readonly Random _random = new(1);
    private readonly MemoryFileStore _files = new();
    private readonly Ledger _ledger = new();

    /// <summary>The files and the ledger at some moments of the play.</summary>
    private readonly List<(MemoryFileStore Files, Ledger Ledger)> _moments = [];

    private WindowlessGame _game = null!;
    private int _steps;

    [Fact]
    public void AnEagerPlayerConquersTheFirstIslandOnTimeAndLosesNoGoodsAtHomeEvenIfTheGameIsKilled()
    {
        using (_game = new WindowlessGame(_files, step: Step))
        {
            _game.ArriveHome();
            _ledger.Open(_game.Application.Services, _game.Loop.Scene);
            var play = new Playthrough(_game.Player, () => _game.Application.Services, PlayStyle.Eager);
            play.Prepare();
            // The ledger knows nothing of journeys, so the moments end here.
            _steps = int.MinValue;
            Assert.Empty(_ledger.FindFaults());
            play.TakeIsland();
            Assert.All(Schedule.Compare(play.Diary), static stage => Assert.InRange(stage.Minutes, stage.Planned * .5f - .1f, stage.Planned * 1.5f));
            Assert.InRange(play.Diary.FindLongestPause(play.Diary.Minute).Minutes, 0, 3);
            Assert.Empty(_game.Faults);
        }
        Assert.InRange(_moments.Count, 10, 60);
        Assert.All(_moments, static moment => Assert.Empty(FindLosses(moment.Files, moment.Ledger)));
    }

    /// <summary>Starts the game from what it had written when it was killed. Returns the goods with a wrong amount, once everything has landed.</summary>
    private static IEnumerable<string> FindLosses(MemoryFileStore files, Ledger ledger)
    {
        using var game = new WindowlessGame(files);
        while (game.Scenes.GetLastLevelName != SceneNames.Home)
            game.Loop.Step();
        ledger.Open(game.Application.Services, game.Loop.Scene);
        game.ArriveHome();
        game.Player.Wait(6);
        return [.. ledger.FindFaults(), .. game.Faults];
    }

    /// <summary>Now and then, when something is flying to the purse, records what a start would find if the game were killed.</summary>
    private void Step()
    {
        _game.Loop.Step();
        if (++_steps < Interval || _game.Save.CurrenciesAddTransaction is not { Count: > 0 } || _random.Next(20) > 0)
            return;
        _steps = 0;
        _game.LookAway();
        var files = new MemoryFileStore();
        files.CopyFrom(_files);
        _moments.Add((files, _ledger.Copy()));
    }
}
