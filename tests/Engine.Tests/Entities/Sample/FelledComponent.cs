/*
 * Declares a component without data that belongs to two contexts and is marked for cleanup.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Engine.Tests.Entities.Sample;

[Forest(5, 10), Harbour(1, 2)]
[Event(EventTarget.Self)]
[Cleanup]
public sealed class FelledComponent : IEntityComponent;
