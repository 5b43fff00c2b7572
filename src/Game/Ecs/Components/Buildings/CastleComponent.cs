/*
 * Ties an OcCastle to its game entity, as component 12.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(12)]
public sealed class CastleComponent : DataComponent<OcCastle>;
