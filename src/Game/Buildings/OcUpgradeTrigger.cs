using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>The zone where a building's next level is paid for.</summary>
public sealed class OcUpgradeTrigger : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddUpgradeTrigger(this);
    }
}
