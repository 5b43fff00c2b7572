using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>The zone where items are forged.</summary>
public sealed class OcForgeZone : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddForgeZone(this, true);
    }
}
