using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Monetization;

/// <summary>A cart with goods in return for a video.</summary>
public sealed class OcRwCard : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddRwCard(this);
    }
}
