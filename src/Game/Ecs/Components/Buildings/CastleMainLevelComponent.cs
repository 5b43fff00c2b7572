/*
 * Ties an OcCastleMainLevel to its game entity, as component 14.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(14)]
public sealed class CastleMainLevelComponent : DataComponent<OcCastleMainLevel>;
