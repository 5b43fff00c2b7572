using Keepshore.Desktop.Windows;
using Keepshore.Engine.Scripts;

namespace Keepshore.Scenarios;

/// <summary>The scenarios by the names they have on the command line.</summary>
internal static class ScenarioShelf
{
    private static readonly Dictionary<string, Func<ScriptedPlayer, Shots, Scenario>> Makers = new()
    {
        ["walk"] = static (player, shots) => new WalkScenario(player, shots),
    };

    public static string Names => string.Join(", ", Makers.Keys);

    /// <summary>None when there is no scenario of that name.</summary>
    public static Scenario? Make(string name, ScriptedPlayer player, Shots shots) => Makers.GetValueOrDefault(name)?.Invoke(player, shots);
}
