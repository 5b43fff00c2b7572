using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>A market counter that sells what was brought to it.</summary>
public sealed class OcCounter : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddCounter(this);
    }
}
