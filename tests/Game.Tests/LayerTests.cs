using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Xunit;

namespace Keepshore.Game.Tests;

public sealed partial class LayerTests
{
    /// <summary>The folders of the game. Each may use those before it.</summary>
    private static readonly string[] Order =
    [
        "Platform", "Visuals", "Ui", "Ecs", "Data", "Services",
        "Economy", "Buildings", "Characters", "Goods", "Construction", "Inventory", "Battle", "Progression", "Monetization",
        "Shell", "Migrations", "Debug", "Composition",
    ];

    /// <summary>What still uses a later folder.</summary>
    private static readonly string[] Exceptions =
    [
        "Services/LootAnimation uses Characters",
        "Economy/CurrencyController uses Characters",
        "Economy/GroundLoot uses Characters",
        "Economy/NotEnough uses Monetization",
        "Economy/PelorinAdController uses Characters",
        "Buildings/BuildingView uses Characters",
        "Buildings/BuildingsProvider uses Battle",
        "Buildings/LevelView uses Characters",
        "Buildings/TriggerZone uses Characters",
        "Characters/AttackSquadFormation uses Battle",
        "Characters/CharacterView uses Construction",
        "Characters/CharactersController.Arrivals uses Battle",
        "Goods/UiCurrencyRecipesViewHandler uses Progression",
        "Construction/BuildTriggerZoneAddedReactiveSystem uses Monetization",
        "Construction/CastleRoles uses Battle",
        "Inventory/UiCharacterUpgradeViewPresenter uses Progression",
        "Inventory/UiInventoryButtonViewPresenter uses Progression",
        "Battle/BattleResult uses Progression",
        "Battle/BattleSpoils uses Progression",
        "Battle/LevelAnalytics uses Progression",
        "Progression/OtherMissions uses Monetization",
    ];

    [Fact]
    public void EachFolderUsesOnlyThoseBeforeIt()
    {
        string game = Path.GetFullPath("../../src/Game", Path.GetDirectoryName(PathOfThisFile())!);
        var folders = Directory.EnumerateDirectories(game).Select(static path => Path.GetFileName(path)).Where(static name => name is not ("bin" or "obj"));
        Assert.Equal(Order.Order(), folders.Order());
        var against = from folder in Order
                      from file in Directory.EnumerateFiles(Path.Combine(game, folder), "*.cs", SearchOption.AllDirectories)
                      from used in UsedFolder().Matches(File.ReadAllText(file)).Select(static match => match.Groups[1].Value).Distinct()
                      where Array.IndexOf(Order, used) > Array.IndexOf(Order, folder)
                      select $"{folder}/{Path.GetFileNameWithoutExtension(file)} uses {used}";
        // A new one is a mistake, and one that is gone leaves the list.
        Assert.Equal(Exceptions.Order(StringComparer.Ordinal), against.Order(StringComparer.Ordinal));
    }

    private static string PathOfThisFile([CallerFilePath] string path = "") => path;

    [GeneratedRegex(@"\bKeepshore\.Game\.(\w+)")]
    private static partial Regex UsedFolder();
}
