using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>The building where soldiers are upgraded.</summary>
public sealed class OcUnitUpgrade : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddUnitUpgrade(this);
    }
}
