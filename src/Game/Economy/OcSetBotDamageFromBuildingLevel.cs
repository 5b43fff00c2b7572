using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>How hard a building's workers hit at its level.</summary>
public sealed class OcSetBotDamageFromBuildingLevel : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddSetBotDamageFromBuildingLevel(this);
    }
}
