using Keepshore.Engine.Storage;
using Keepshore.Engine.Timing;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Scenarios;

namespace Keepshore;

/// <summary>Lets a scenario play in the real window.</summary>
internal sealed class ScriptedProgram(Options options) : IPlayedProgram
{
    /// <summary>Without another seed, a script plays the same game each time, on every machine, so that a failure can be repeated.</summary>
    private const int DefaultSeed = 1;

    /// <summary>Plays a scenario. Returns false after a message if it doesn't exist or failed. "help" lists all names.</summary>
    public static bool Play(string name, Options options)
    {
        if (ScenarioList.Make(name) is not { } scenario)
        {
            bool isHelp = name == "help";
            if (!isHelp)
                Console.Error.WriteLine($"Unknown scenario {name}. These exist:");
            Console.WriteLine(string.Join('\n', ScenarioList.Names));
            return isHelp;
        }
        // A script spends and sells everything, so by default it gets a folder of its own instead of the player's.
        string? ownFolder = options.Data is null ? Directory.CreateTempSubdirectory("Keepshore-").FullName : null;
        try
        {
            scenario.Run(new ScriptedProgram(options with
            {
                Data = ownFolder ?? options.Data, Seed = options.Seed ?? DefaultSeed, IsFast = options.IsFast && !scenario.NeedsEveryFrame,
            }));
            return true;
        }
        catch (ScriptException e)
        {
            Console.Error.WriteLine($"{name}: {e.Message}");
            return false;
        }
        finally
        {
            if (ownFolder is not null)
                Directory.Delete(ownFolder, recursive: true);
        }
    }

    public IFileStore OpenSaves(bool isDebug) => new DiskFileStore(Folders.OpenData(With(isDebug)));

    public IPlayedSession? Start(Clock clock, bool isDebug) => Session.Open(With(isDebug), clock);

    private Options With(bool isDebug) => isDebug ? options with { IsDebug = true } : options;
}
