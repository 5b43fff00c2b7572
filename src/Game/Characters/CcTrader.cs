using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>A customer at the trade tent.</summary>
public sealed class CcTrader : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddCharacterTrader(this);
    }
}
