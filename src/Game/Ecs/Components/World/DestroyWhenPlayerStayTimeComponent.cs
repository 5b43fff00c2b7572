/*
 * Carries the DestroyWhenPlayerStayTimeValues of a placed object; the base class disposes and
 * clears them.
 */
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ecs.World;

namespace Keepshore.Game.Ecs.Components.World;

[Game(62)]
public sealed class DestroyWhenPlayerStayTimeComponent : EpComponent<DestroyWhenPlayerStayTimeValues>
{
    public override string ToString() => "DestroyWhenPlayerStayTime";
}
