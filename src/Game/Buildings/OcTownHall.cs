/*
 * Registers this object on its entity as the town hall during Init.
 */
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>The town hall.</summary>
public sealed class OcTownHall : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddTownHall(this);
    }
}
