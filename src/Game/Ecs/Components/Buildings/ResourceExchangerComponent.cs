/*
 * Marks an entity as having an OcResourceExchanger and keeps the reference to it.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(31)]
public sealed class ResourceExchangerComponent : DataComponent<OcResourceExchanger>;
