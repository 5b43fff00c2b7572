using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Customers;
using Keepshore.Game.Goods.Trade;

namespace Keepshore.Game.Goods.Workers;

/// <summary>
/// Base of the roles that change a building's bots with its level, or with that of another building. The values come from a table with a row for each level.
/// </summary>
public abstract class OcSetBotByBuildingLevelBase<TSelf, TComponent, TValue> : Role<TSelf, TComponent>
    where TSelf : OcSetBotByBuildingLevelBase<TSelf, TComponent, TValue> where TComponent : DataComponent<TSelf>, new()
{
    private GameConfig _config = null!;
    private IBuildingsProvider _buildings = null!;
    private SignalBus _signals = null!;
    private Log _log = null!;
    private IBotCreator? _creator;

    /// <summary>Id of the building whose level counts; null for the one that employs the bots.</summary>
    public string? TargetBuilding { get; init; }

    private string Target => TargetBuilding ?? Entity.Building.BuildingData.Id;

    public void Construct(GameConfig config, IBuildingsProvider buildings, SignalBus signals, Log log)
        => (_config, _buildings, _signals, _log) = (config, buildings, signals, log);

    /// <summary>Returns the table's value for a level of the building that counts.</summary>
    public TValue? GetValue(int level) => GetTable(_config)[Target].AtLevel(level);

    /// <summary>Whether the next level of a building changes the bots: always where they are employed, elsewhere once there are any.</summary>
    public bool DependsOn(BuildingView building)
        => building.BuildingData.Id == Target && (TargetBuilding is null || _creator?.GetBots().Count > 0);

    protected override void Init()
    {
        _creator = Object.Get<IBotCreator>();
        if (_creator is null)
        {
            _log.Error($"{GetType().Name} {Object.Name} error: BotCreator is NULL");
            return;
        }
        if (!GetTable(_config).TryGetValue(Target, out var levels))
        {
            _log.Error($"{GetType().Name} {Object.Name} error: not found data for this building");
            return;
        }
        base.Init();
        _creator.OnAddBot.Subscribe(bot => Apply(bot, levels, _buildings.GetBuildingViewById(Target)?.Level ?? 0)).TiedTo(this);
        _signals.GetStream<SignalBuildingLevelUp>().Where(signal => signal.Building.BuildingData.Id == Target).Subscribe(signal =>
        {
            foreach (var bot in _creator.GetBots())
                Apply(bot, levels, signal.Building.Level);
        }).TiedTo(this);
    }

    protected abstract IReadOnlyDictionary<string, List<TValue>> GetTable(GameConfig config);

    protected abstract void Apply(CharacterView bot, IReadOnlyList<TValue> levels, int level);
}

/// <summary>
/// Sets the damage that a building's workers do to resources, by its level. If another building counts that isn't built yet, they work as at its first level.
/// </summary>
public sealed class OcSetBotDamageFromBuildingLevel
    : OcSetBotByBuildingLevelBase<OcSetBotDamageFromBuildingLevel, SetBotDamageFromBuildingLevelComponent, float>
{
    protected override IReadOnlyDictionary<string, List<float>> GetTable(GameConfig config) => config.GetKeepsTableData().GetBotDamageData();

    protected override void Apply(CharacterView bot, IReadOnlyList<float> levels, int level) => bot.SetDamageObjects(levels.AtLevel(Math.Max(1, level)));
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
