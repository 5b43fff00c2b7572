using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>Changes the resource objects around a building with its level.</summary>
public sealed class OcOverrideInteractiveObjects : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddOverrideInteractiveObjects(this);
    }
}
