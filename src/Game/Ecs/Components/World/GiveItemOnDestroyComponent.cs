/*
 * Carries the GiveItemOnDestroyValues of a placed object until the component is disposed.
 */
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ecs.World;

namespace Keepshore.Game.Ecs.Components.World;

[Game(65)]
public sealed class GiveItemOnDestroyComponent : EpComponent<GiveItemOnDestroyValues>
{
    public override string ToString() => "GiveItemOnDestroy";
}
