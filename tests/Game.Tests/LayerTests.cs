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

    /// <summary>What uses a later folder all the same, by the reason.</summary>
    private static readonly string[] Exceptions =
    [
        // People pick up goods, carry them, and stop on marks.
        "Services/LootAnimation uses Characters",
        "Economy/CurrencyController uses Characters",
        "Economy/GroundLoot uses Characters",
        "Buildings/TriggerZone uses Characters",
        // Buildings take part in fights, stand in the way of people, and move only while the hero is near.
        "Buildings/BuildingView uses Characters",
        "Buildings/LevelView uses Characters",
        // One service finds the buildings of all features, among them the gates of islands.
        "Buildings/BuildingsProvider uses Battle",
        // No advert disturbs a battle.
        "Economy/PelorinAdController uses Characters",
        // Squads march from the landing of an island, and an island without some of its raiders lacks those nearest to its court.
        "Characters/AttackSquadFormation uses Battle",
        "Characters/CharactersController.Arrivals uses Battle",
        // Victories and spoils count for the present mission, and reports name it.
        "Battle/BattleResult uses Progression",
        "Battle/BattleSpoils uses Progression",
        "Battle/LevelAnalytics uses Progression",
        // The map says whether the goals have prepared the player for the next island.
        "Battle/UiMap2DViewPresenter uses Progression",
        // Some windows make room for the present mission, or lead to what it asks for.
        "Goods/UiCurrencyRecipesViewHandler uses Progression",
        "Inventory/UiCharacterUpgradeViewPresenter uses Progression",
        // A new feature is presented at its button.
        "Inventory/UiInventoryButtonViewPresenter uses Progression",
        // Whoever lacks money is led to the shop, and a mission to its free chest.
        "Economy/NotEnough uses Monetization",
        "Progression/OtherMissions uses Monetization",
    ];

    [Fact]
    public void EachFolderUsesOnlyThoseBeforeIt()
    {
        string game = Path.GetFullPath("../../src/Game", Path.GetDirectoryName(PathOfThisFile())!);
        var folders = Directory.EnumerateDirectories(game).Select(static path => Path.GetFileName(path)).Where(static name => name is not ("bin" or "obj"));
        Assert.Equal(Order.Order(), folders.Order());
        // A name can also begin with the folder, without the namespaces before it.
        var parts = (from folder in Order
                     from path in Directory.EnumerateFileSystemEntries(Path.Combine(game, folder))
                     select $"{folder}.{Path.GetFileNameWithoutExtension(path)}").ToHashSet();
        var against = from folder in Order
                      from file in Directory.EnumerateFiles(Path.Combine(game, folder), "*.cs", SearchOption.AllDirectories)
                      from used in Name().Matches(File.ReadAllText(file)).Where(name => name.Groups["game"].Success || parts.Contains(name.Value))
                          .Select(static name => name.Groups["folder"].Value).Distinct()
                      where Array.IndexOf(Order, used) > Array.IndexOf(Order, folder)
                      select $"{folder}/{Path.GetFileNameWithoutExtension(file)} uses {used}";
        // A new one is a mistake, and one that is gone leaves the list.
        Assert.Equal(Exceptions.Order(StringComparer.Ordinal), against.Order(StringComparer.Ordinal));
    }

    private static string PathOfThisFile([CallerFilePath] string path = "") => path;

    [GeneratedRegex(@"(?<game>\bKeepshore\.Game\.)(?<folder>\w+)|(?<![\w.])(?<folder>[A-Z]\w+)\.[A-Z]\w+")]
    private static partial Regex Name();
}
