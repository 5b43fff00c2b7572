using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>The castle of a travel island, whose fall completes the level.</summary>
public sealed class OcCastle : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddCastle(this);
    }
}
