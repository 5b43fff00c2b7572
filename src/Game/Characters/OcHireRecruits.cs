using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>The building where recruits are hired.</summary>
public sealed class OcHireRecruits : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddHireRecruits(this);
    }
}
