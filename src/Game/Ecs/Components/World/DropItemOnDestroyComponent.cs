/*
 * Carries the DropItemOnDestroyValues of a placed object, shared with its initializer, not copied.
 */
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ecs.World;

namespace Keepshore.Game.Ecs.Components.World;

[Game(63)]
public sealed class DropItemOnDestroyComponent : EpComponent<DropItemOnDestroyValues>
{
    public override string ToString() => "DropCurrencyOnDestroyComponent";
}
