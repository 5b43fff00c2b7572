using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>The zone where a building is paid for and built.</summary>
public sealed class OcBuildTrigger : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddBuildTrigger(this);
    }
}
