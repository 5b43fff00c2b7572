using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Customers;
using Keepshore.Game.Goods.Trade;

namespace Keepshore.Game.Goods.Workers;

/// <summary>Base of the roles that change a building's bots with its level. The values come from a table with a row for each level.</summary>
public abstract class OcSetBotByBuildingLevelBase<TSelf, TComponent, TValue> : Role<TSelf, TComponent>
    where TSelf : OcSetBotByBuildingLevelBase<TSelf, TComponent, TValue> where TComponent : DataComponent<TSelf>, new()
{
    private GameConfig _config = null!;
    private Log _log = null!;

    public void Construct(GameConfig config, Log log) => (_config, _log) = (config, log);

    /// <summary>Returns the table's value for a level of this building.</summary>
    public TValue? GetValue(int level) => GetTable(_config)[Entity.Building.BuildingData.Id].AtLevel(level);

    protected override void Init()
    {
        var building = Entity.Building;
        if (Object.Get<IBotCreator>() is not { } creator)
        {
            _log.Error($"{GetType().Name} {Object.Name} error: BotCreator is NULL");
            return;
        }
        if (!GetTable(_config).TryGetValue(building.BuildingData.Id, out var levels))
        {
            _log.Error($"{GetType().Name} {Object.Name} error: not found data for this building");
            return;
        }
        base.Init();
        creator.OnAddBot.Subscribe(bot => Apply(bot, levels, building.Level)).TiedTo(this);
        building.OnLevelChange.Subscribe(level =>
        {
            foreach (var bot in creator.GetBots())
                Apply(bot, levels, level);
        }).TiedTo(this);
    }

    protected abstract IReadOnlyDictionary<string, List<TValue>> GetTable(GameConfig config);

    protected abstract void Apply(CharacterView bot, IReadOnlyList<TValue> levels, int level);
}

/// <summary>Sets the damage that a building's workers do to resources, by its level.</summary>
public sealed class OcSetBotDamageFromBuildingLevel
    : OcSetBotByBuildingLevelBase<OcSetBotDamageFromBuildingLevel, SetBotDamageFromBuildingLevelComponent, float>
{
    protected override IReadOnlyDictionary<string, List<float>> GetTable(GameConfig config) => config.GetKeepsTableData().GetBotDamageData();

    protected override void Apply(CharacterView bot, IReadOnlyList<float> levels, int level) => bot.SetDamageObjects(levels.AtLevel(level));
}

[Game(40)]
public sealed class SetBotDamageFromBuildingLevelComponent : DataComponent<OcSetBotDamageFromBuildingLevel>;

/// <summary>Sets the resources that a building's workers may gather: each level adds one, or repeats a known one.</summary>
public sealed class OcSetBotAllowedResourcesFromBuildingLevel
    : OcSetBotByBuildingLevelBase<OcSetBotAllowedResourcesFromBuildingLevel, SetBotAllowedResourcesFromBuildingLevelComponent, string>
{
    protected override IReadOnlyDictionary<string, List<string>> GetTable(GameConfig config) => config.GetKeepsTableData().GetBotAllowedResources();

    protected override void Apply(CharacterView bot, IReadOnlyList<string> levels, int level)
    {
        if (bot.Object.Get<CcResourceHarvest>() is { } worker)
            worker.AllowedResources = [.. levels.Take(level).Distinct()];
    }
}

[Game(39)]
public sealed class SetBotAllowedResourcesFromBuildingLevelComponent : DataComponent<OcSetBotAllowedResourcesFromBuildingLevel>;

/// <summary>Sets the factor by which a building's customers pay more, by its level.</summary>
public sealed class OcSetBotPurchaseMultFromBuildingLevel
    : OcSetBotByBuildingLevelBase<OcSetBotPurchaseMultFromBuildingLevel, SetBotPurchaseMultFromBuildingLevelComponent, float>
{
    protected override IReadOnlyDictionary<string, List<float>> GetTable(GameConfig config) => config.GetHousesTableData().GetBotPurchaseMult();

    protected override void Apply(CharacterView bot, IReadOnlyList<float> levels, int level)
    {
        if (bot.Object.Get<Customer>() is { } customer)
            customer.PurchaseMult = levels.AtLevel(level);
    }
}

[Game(41)]
public sealed class SetBotPurchaseMultFromBuildingLevelComponent : DataComponent<OcSetBotPurchaseMultFromBuildingLevel>;
