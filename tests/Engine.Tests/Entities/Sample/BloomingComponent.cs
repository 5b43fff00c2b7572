/*
 * Declares a component without data, marked unique, with two events of different order.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Engine.Tests.Entities.Sample;

[Forest(4, 8, 9)]
[Unique]
[Event(EventTarget.Any, Change.Removed, order: 10)]
[Event(EventTarget.Any, order: 20)]
public sealed class BloomingComponent : IEntityComponent;
