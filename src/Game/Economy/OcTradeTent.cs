using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>A tent where customers queue for goods.</summary>
public sealed class OcTradeTent : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddTradeTent(this);
    }
}
