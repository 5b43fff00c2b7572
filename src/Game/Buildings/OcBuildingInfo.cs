using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>What a building tells about itself when the hero comes near.</summary>
public sealed class OcBuildingInfo : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddBuildingInfo(this);
    }
}
