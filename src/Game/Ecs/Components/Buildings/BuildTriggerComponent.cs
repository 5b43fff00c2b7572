/*
 * Ties an OcBuildTrigger to its game entity, as component 10.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(10)]
public sealed class BuildTriggerComponent : DataComponent<OcBuildTrigger>;
