/*
 * Ties an OcCollectionZone to its game entity, as component 4.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(4)]
public sealed class BuildingCollectionZoneComponent : DataComponent<OcCollectionZone>;
