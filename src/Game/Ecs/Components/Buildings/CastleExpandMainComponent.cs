/*
 * Ties an OcCastleExpandMain to its game entity, as component 13.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(13)]
public sealed class CastleExpandMainComponent : DataComponent<OcCastleExpandMain>;
