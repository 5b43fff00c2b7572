/*
 * Tags a buff entity with its EBuffType, the enum's zero value until set.
 */
using Keepshore.Engine.Entities;
using Keepshore.Game.Battle;

namespace Keepshore.Game.Ecs.Components.Buffs;

[Buff(3)]
public sealed class BuffTypeComponent : IEntityComponent
{
    public EBuffType Value;
}
