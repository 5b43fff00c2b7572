/*
 * Gives systems the CcTrader of a character's entity through Data.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Characters;

[Game(55)]
public sealed class CharacterTraderComponent : DataComponent<CcTrader>;
