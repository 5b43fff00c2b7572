/*
 * Ties an OcCharacterUpgrade to its game entity, as component 3.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(3)]
public sealed class BuildingCharacterUpgradeComponent : DataComponent<OcCharacterUpgrade>;
