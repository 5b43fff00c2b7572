/*
 * Gives systems the CcCounterTrader of a character's entity through Data.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Characters;

[Game(51)]
public sealed class CharacterCounterTraderComponent : DataComponent<CcCounterTrader>;
