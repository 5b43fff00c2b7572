using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>A seller at a queue.</summary>
public sealed class CcSeller : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddCharacterSeller(this);
    }
}
