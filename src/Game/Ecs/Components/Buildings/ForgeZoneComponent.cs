/*
 * Pairs an entity's OcForgeZone with a CanProduce flag that starts out false.
 */
using Keepshore.Game.Characters;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(16)]
public sealed class ForgeZoneComponent : DataComponent<OcForgeZone>
{
    public bool CanProduce;
}
