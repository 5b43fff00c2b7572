/*
 * Identifies an entity that has an OcTownHall and gives access to it.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(42)]
public sealed class TownHallComponent : DataComponent<OcTownHall>;
