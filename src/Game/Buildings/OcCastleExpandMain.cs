using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>The castle of the home island.</summary>
public sealed class OcCastleExpandMain : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddCastleExpandMain(this);
    }
}
