/*
 * Stores a reference to OcResourcesDestroyByLevelUp; the component has no logic itself.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(33)]
public sealed class ResourcesDestroyByLevelUpComponent : DataComponent<OcResourcesDestroyByLevelUp>;
