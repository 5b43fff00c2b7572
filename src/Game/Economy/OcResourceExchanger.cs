using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>The building where goods are exchanged.</summary>
public sealed class OcResourceExchanger : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddResourceExchanger(this);
    }
}
