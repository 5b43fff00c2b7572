using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>A warehouse with its piles of goods.</summary>
public sealed class OcWarehouse : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddWarehouse(this);
    }
}
