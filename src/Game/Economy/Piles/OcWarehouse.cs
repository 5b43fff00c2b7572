using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Piles;

/// <summary>A warehouse with its piles of goods.</summary>
public sealed class OcWarehouse : Role<OcWarehouse, WarehouseComponent>;

[Game(49)]
public sealed class WarehouseComponent : DataComponent<OcWarehouse>;
