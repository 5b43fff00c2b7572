using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Battle;

/// <summary>A ballista that the player aims at enemy buildings.</summary>
public sealed class OcBallista : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddBallista(this);
    }
}
