using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>A pile of goods that characters take from and bring to.</summary>
public sealed class OcCollectionZone : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddBuildingCollectionZone(this);
    }
}
