using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>Brings sellers to tents and cashiers.</summary>
public sealed class OcProductionSellerBot : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddProductionSellerBot(this);
    }
}
