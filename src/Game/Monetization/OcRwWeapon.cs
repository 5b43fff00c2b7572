using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Monetization;

/// <summary>A weapon to try in return for a video.</summary>
public sealed class OcRwWeapon : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddRwWeapon(this);
    }
}
