/*
 * Lets systems reach an entity's OcCounter through the inherited Data field.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(15)]
public sealed class CounterComponent : DataComponent<OcCounter>;
