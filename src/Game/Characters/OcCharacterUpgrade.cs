using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>The building where the hero is upgraded.</summary>
public sealed class OcCharacterUpgrade : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddBuildingCharacterUpgrade(this);
    }
}
