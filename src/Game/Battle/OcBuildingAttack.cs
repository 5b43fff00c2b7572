using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle;

/// <summary>Makes a building one that shoots.</summary>
public sealed class OcBuildingAttack : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddBuildingAttack(this, 0);
    }
}
