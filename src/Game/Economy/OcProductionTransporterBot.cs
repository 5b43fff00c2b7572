using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>Brings workers who carry goods from pile to market.</summary>
public sealed class OcProductionTransporterBot : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddProductionResourcesTransportBot(this);
    }
}
