/*
 * Gives systems the CcResourceTransporter of a character's entity through Data.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Characters;

[Game(53)]
public sealed class CharacterResourceTransporterComponent : DataComponent<CcResourceTransporter>;
