/*
 * Ties an OcBallista to its game entity, as component 0.
 */
using Keepshore.Game.Battle;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(0)]
public sealed class BallistaComponent : DataComponent<OcBallista>;
