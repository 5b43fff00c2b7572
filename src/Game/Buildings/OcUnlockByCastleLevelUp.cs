using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>Unlocks the building when the castle grows.</summary>
public sealed class OcUnlockByCastleLevelUp(int requiredLevel) : ObjectComponent
{
    public int RequiredLevel => requiredLevel;

    protected override void Init()
    {
        base.Init();
        Entity.AddUnlockByCastleLevelUp(this);
    }
}
