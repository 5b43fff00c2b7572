using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Monetization;

/// <summary>A chest that opens in return for a video.</summary>
public sealed class OcRwChest : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddRwChest(this);
    }
}
