using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>The place where customers of the counters pay.</summary>
public sealed class OcCashier : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddCashier(this);
    }
}
