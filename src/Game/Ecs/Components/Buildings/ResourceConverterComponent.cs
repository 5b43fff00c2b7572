/*
 * Marks an entity as having an OcResourceConverter and keeps the reference to it.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(30)]
public sealed class ResourceConverterComponent : DataComponent<OcResourceConverter>;
