using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>Makes soldiers, one after the other.</summary>
public sealed class OcProductionCharacter : ObjectComponent
{
    /// <summary>Seconds for one soldier.</summary>
    public float productionInterval = 3;

    protected override void Init()
    {
        base.Init();
        Entity.AddProductionCharacter(this, 0, false, false, productionInterval);
    }
}
