/*
 * Groups offers by category; the index allows several offers under one value.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Marks;

namespace Keepshore.Game.Ecs.Components.Offers;

[Offer(6)]
public sealed class CategoryComponent : IEntityComponent
{
    [Index]
    public string Value = "";
}
