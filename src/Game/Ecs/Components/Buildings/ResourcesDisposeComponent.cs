/*
 * Stores a reference to OcResourcesDispose; the component does no disposing itself.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(34)]
public sealed class ResourcesDisposeComponent : DataComponent<OcResourcesDispose>;
