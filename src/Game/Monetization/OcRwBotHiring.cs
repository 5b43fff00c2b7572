using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Monetization;

/// <summary>Offers a bot for a while in return for a video.</summary>
public sealed class OcRwBotHiring : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddRwBotHiring(this);
    }
}
