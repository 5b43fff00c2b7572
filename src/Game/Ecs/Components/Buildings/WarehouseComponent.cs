/*
 * Keeps an entity's OcWarehouse in Data, which is null until assigned.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(49)]
public sealed class WarehouseComponent : DataComponent<OcWarehouse>;
