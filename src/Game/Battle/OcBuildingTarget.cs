using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle;

/// <summary>Makes a building one that can be attacked.</summary>
public sealed class OcBuildingTarget : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddBuildingTarget(this);
    }
}
