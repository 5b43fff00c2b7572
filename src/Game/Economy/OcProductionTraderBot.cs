using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>Brings customers to the trade tents.</summary>
public sealed class OcProductionTraderBot : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddProductionTraderBot(this);
    }
}
