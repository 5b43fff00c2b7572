/*
 * Identifies an entity that has an OcUnitUpgrade and gives access to it.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(44)]
public sealed class UnitUpgradeComponent : DataComponent<OcUnitUpgrade>;
