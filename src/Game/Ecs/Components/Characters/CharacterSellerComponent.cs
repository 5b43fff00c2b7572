/*
 * Gives systems the CcSeller of a character's entity through Data.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Characters;

[Game(54)]
public sealed class CharacterSellerComponent : DataComponent<CcSeller>;
