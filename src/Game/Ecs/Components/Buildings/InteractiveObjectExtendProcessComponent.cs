/*
 * Puts an InteractiveObjectExtendProcess on an entity, so that systems can find it.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(18)]
public sealed class InteractiveObjectExtendProcessComponent : DataComponent<InteractiveObjectExtendProcess>;
