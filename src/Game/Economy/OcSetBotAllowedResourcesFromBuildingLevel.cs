using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>Which resources a building's workers may gather at its level.</summary>
public sealed class OcSetBotAllowedResourcesFromBuildingLevel : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddSetBotAllowedResourcesFromBuildingLevel(this);
    }
}
