using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>Makes whole squads, better ones at higher levels.</summary>
public sealed class OcProductionAdvancedCharacter : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddProductionAdvancedCharacter(this, 0, false, false, 0);
    }
}
