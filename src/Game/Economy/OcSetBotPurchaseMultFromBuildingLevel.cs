using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>How much a building's customers buy at its level.</summary>
public sealed class OcSetBotPurchaseMultFromBuildingLevel : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddSetBotPurchaseMultFromBuildingLevel(this);
    }
}
