/*
 * Carries the OcProduce of an entity, although the component is named ProduceZone.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(21)]
public sealed class ProduceZoneComponent : DataComponent<OcProduce>;
