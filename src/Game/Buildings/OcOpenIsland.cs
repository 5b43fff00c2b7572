using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>A gate that opens the next part of the island.</summary>
public sealed class OcOpenIsland : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddOpenIsland(this);
    }
}
