/*
 * Gives systems the CcWeaponSelector of a character's entity through Data.
 */
using Keepshore.Game.Battle;

namespace Keepshore.Game.Ecs.Components.Characters;

[Game(57)]
public sealed class CharacterWeaponSelectComponent : DataComponent<CcWeaponSelector>;
