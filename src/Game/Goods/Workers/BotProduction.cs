using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Goods.Trade;

namespace Keepshore.Game.Goods.Workers;

/// <summary>Creates a worker who gathers resources for the building's pile, or for its machine.</summary>
/// <param name="interactiveObjectRoots">Tags of the woods, fields and quarries where he works, in order of preference.</param>
public sealed class OcProductionResourcesBot(CharacterSpawnData worker, params IReadOnlyList<string> interactiveObjectRoots)
    : BotCreator<OcProductionResourcesBot, ProductionResourcesBotComponent>
{
    private IReadOnlyList<IReadOnlyList<CollectedResource>> _collectedResources = [];

    /// <summary>Whether he brings everything to the building's machine instead of its pile.</summary>
    public bool ShouldDropInConverter { get; init; }

    /// <summary>Level of the building from which it employs him.</summary>
    public int FirstLevel { get; init; } = 1;

    /// <summary>Returns the resources at these places, grouped by place. Those that are growing back are included.</summary>
    public IReadOnlyList<IReadOnlyList<CollectedResource>> GetCollectedResources() => _collectedResources;

    protected override IReadOnlyList<CharacterSpawnData> GetWanted(int level) => level >= FirstLevel ? [worker] : [];

    protected override void SetUp(CharacterView bot, SceneObject spawnPoint)
    {
        _collectedResources = [.. interactiveObjectRoots.Select(Open).OfType<IReadOnlyList<CollectedResource>>()];
        var pile = Object.Require<OcCollectionZone>();
        var intake = ShouldDropInConverter ? Object.Find<StockIntake>(alsoInactive: true) : null;
        bot.Object.Require<CcResourceHarvest>().SetData(this, pile, intake);
        bot.Blackboard.StockZone.Value = intake?.Object.Find<StockFormation>(alsoInactive: true) ?? pile.StockZone;
    }

    /// <summary>Returns the resources of a place. Those that were hidden until somebody works there appear.</summary>
    private IReadOnlyList<CollectedResource>? Open(string tag, int index)
    {
        if (Object.Scene?.FindTagged(tag) is not { } place)
        {
            Log.Error($"[{nameof(OcProductionResourcesBot)}] {Object.Name} : error InteractiveObjectRoots is null index = {index}; no place has the tag {tag}");
            return null;
        }
        foreach (var thing in place.Children)
            thing.IsActive = true;
        return place.FindAll<CollectedResource>();
    }
}

[Game(26)]
public sealed class ProductionResourcesBotComponent : DataComponent<OcProductionResourcesBot>;

/// <summary>Creates a worker who carries goods from piles to where they are needed.</summary>
public sealed class OcProductionTransporterBot(CharacterSpawnData carrier) : BotCreator<OcProductionTransporterBot, ProductionResourcesTransportBotComponent>
{
    /// <summary>Ids of the buildings from whose piles he takes goods.</summary>
    public required IReadOnlyList<string> CollectionZones { get; init; }

    /// <summary>Ids of the buildings that he supplies.</summary>
    public required IReadOnlyList<string> Intakes { get; init; }

    protected override IReadOnlyList<CharacterSpawnData> GetWanted(int level) => [carrier];

    protected override void SetUp(CharacterView bot, SceneObject spawnPoint)
        => bot.Object.Require<CcResourceTransporter>().SetAvailableZones(Find<OcCollectionZone>(CollectionZones), Find<StockIntake>(Intakes));
}

[Game(27)]
public sealed class ProductionResourcesTransportBotComponent : DataComponent<OcProductionTransporterBot>;

/// <summary>Creates sellers for tents and cashiers. Each level adds the next one in the list.</summary>
public sealed class OcProductionSellerBot(params IReadOnlyList<CharacterSpawnData> sellers) : BotCreator<OcProductionSellerBot, ProductionSellerBotComponent>
{
    /// <summary>Ids of the buildings where they serve.</summary>
    public IReadOnlyList<string> TradeTents { get; init; } = [];

    /// <inheritdoc cref="TradeTents"/>
    public IReadOnlyList<string> Cashiers { get; init; } = [];

    protected override IReadOnlyList<CharacterSpawnData> GetWanted(int level) => [.. sellers.Take(level)];

    protected override void SetUp(CharacterView bot, SceneObject spawnPoint)
        => bot.Entity.CharacterSeller.Data.OnBotCreate([.. Find<OcTradeTent>(TradeTents), .. Find<OcCashier>(Cashiers)]);
}

[Game(28)]
public sealed class ProductionSellerBotComponent : DataComponent<OcProductionSellerBot>;
