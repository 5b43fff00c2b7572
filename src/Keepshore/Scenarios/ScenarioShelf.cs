using Keepshore.Desktop.Windows;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Characters;

namespace Keepshore.Scenarios;

/// <summary>The scenarios by the names they have on the command line.</summary>
internal static class ScenarioShelf
{
    private static readonly Dictionary<string, Func<ScriptedPlayer, Application, Shots, Scenario>> Makers = new()
    {
        ["arrive"] = static (player, application, shots) => new ArriveScenario(player, application, shots),
        ["effects"] = static (player, application, shots) => new EffectsScenario(player, application, shots),
        ["journeys"] = static (player, application, shots) => new JourneysScenario(player, application, shots),
        ["kit"] = static (player, application, shots) => new KitScenario(player, application, shots),
        ["start"] = static (player, application, shots) => new StartScenario(player, application, shots),
        ["town"] = static (player, application, shots) => new TownScenario(player, application, shots),
        ["travel"] = static (player, application, shots) => new TravelScenario(player, application, shots),
        ["walk"] = static (player, application, shots) => new WalkScenario(player, application, shots),
        ["windows"] = static (player, application, shots) => new WindowsScenario(player, application, shots),
        ["work"] = static (player, application, shots) => new WorkScenario(player, application, shots),
    };

    /// <summary>False when there is no such scenario or it did not reach its end; then it has said why.</summary>
    public static bool Play(string name, Application application, GameLoop loop, GameWindow window)
    {
        if (!Makers.TryGetValue(name, out var make))
        {
            Console.Error.WriteLine($"There is no scenario {name}. There are: {string.Join(", ", Makers.Keys)}");
            return false;
        }
        try
        {
            make(new ScriptedPlayer(loop, CharactersHelper.MainPlayerTag, DrawFrame), application, window.Shots).Play();
            return true;
        }
        catch (ScriptException e)
        {
            Console.Error.WriteLine($"{name}: {e.Message}");
            return false;
        }

        void DrawFrame()
        {
            if (window.IsClosed)
                throw new ScriptException("The window was closed");
            window.DrawFrame();
        }
    }
}
