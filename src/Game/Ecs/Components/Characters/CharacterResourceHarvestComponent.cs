/*
 * Gives systems the CcResourceHarvest of a character's entity through Data.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Characters;

[Game(52)]
public sealed class CharacterResourceHarvestComponent : DataComponent<CcResourceHarvest>;
