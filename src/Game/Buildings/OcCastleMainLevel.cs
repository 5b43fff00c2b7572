using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>A castle whose fall is a victory.</summary>
public sealed class OcCastleMainLevel : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddCastleMainLevel(this);
    }
}
