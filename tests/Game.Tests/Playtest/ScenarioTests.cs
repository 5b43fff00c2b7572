/*
 * Runs two small scenarios against a windowless game to check what survives a restart and when a
 * run fails. The test class itself is the played program: a scenario asks it for a session, and it
 * answers with a new game over the same in-memory store. That shared store carries the progress
 * from one game to the next, while the clock passed to the start carries the date.
 */
using Keepshore.Engine.Storage;
using Keepshore.Engine.Timing;
using Keepshore.Game.Buildings;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Keepshore.Playtest.Scenarios;
using Xunit;

namespace Keepshore.Game.Tests.Playtest;

public sealed class ScenarioTests : IPlayedProgram
{
    private const string House = "BuildingHouse1";

    private readonly MemoryFileStore _saves = new();
    private int _starts;

    [Fact]
    public void ARestartKeepsTheSaveAndTheDate()
    {
        var scenario = new LongNight();
        scenario.Run(this);
        Assert.Equal(2, _starts);
        Assert.Equal([1, 1], scenario.Levels);
        // The two days come from the skip in LongNight. The other 0.1 day, 2.4 hours, leaves room
        // for the time that the restart and the arrival take.
        Assert.InRange(scenario.Dates[1] - scenario.Dates[0], TimeSpan.FromDays(2), TimeSpan.FromDays(2.1));
    }

    [Fact]
    public void ALoggedExceptionFailsTheScenario()
    {
        Assert.Equal("Exceptions were logged", Assert.Throws<ScriptException>(() => new Accident().Run(this)).Message);
    }

    IFileStore IPlayedProgram.OpenSaves(bool isDebug) => _saves;

    IPlayedSession IPlayedProgram.Start(Clock clock, bool isDebug)
    {
        _starts++;
        var game = new WindowlessGame(_saves, isDebug: isDebug);
        // A new game has a clock of its own, so it is moved by the difference to the clock passed
        // in. Without this, the second date would not contain the two skipped days.
        game.Loop.Clock.SkipDate(clock.UtcNow - game.Loop.Clock.UtcNow);
        return game;
    }

    private sealed class LongNight() : Scenario(new PreparedGame { Buildings = new() { [House] = 1 } })
    {
        public List<DateTime> Dates { get; } = [];
        public List<int> Levels { get; } = [];

        protected override void Play()
        {
            Record();
            Player.Loop.Clock.SkipDate(TimeSpan.FromDays(2));
            Restart();
            Record();
        }

        private void Record()
        {
            Arrive(SceneNames.Home);
            Dates.Add(Player.Loop.Clock.UtcNow);
            Levels.Add(Services.Get<IBuildingsProvider>().GetBuildingViewById(House)!.Level);
        }
    }

    private sealed class Accident : Scenario
    {
        protected override void Play() => Player.Loop.Log.Exception(new InvalidOperationException("On purpose"));
    }
}
