using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>Marks a building whose level is the level of its soldiers.</summary>
public sealed class OcBuildingCharacterLevel : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddBuildingCharacterLevel(this);
    }
}
