using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components;

/// <summary>The entity goes at the end of this step.</summary>
[Attribute(3, 0), Buff(10, 1), Game(68, 70), Offer(17, 18)]
[Event(EventTarget.Self)]
[Cleanup]
public sealed class DestroyedComponent : IEntityComponent
{
    public override string ToString() => "IsDestroyed";
}
