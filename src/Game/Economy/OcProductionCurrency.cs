using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>Makes goods as time goes by.</summary>
public sealed class OcProductionCurrency : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddProductionCurrency(this, 0, null);
    }
}
