using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>More steps in the gathering of a resource object.</summary>
public sealed class InteractiveObjectExtendProcess : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddInteractiveObjectExtendProcess(this);
    }
}
