/*
 * Declares a component with one number and two events, with listener indices 6 and 7.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Engine.Tests.Entities.Sample;

[Forest(2, 6, 7)]
[Event(EventTarget.Self)]
[Event(EventTarget.Any)]
public sealed class HeightComponent : IEntityComponent
{
    public float Metres;
}
