using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>The barracks' zone where soldiers are ordered.</summary>
public sealed class OcProduce : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddProduceZone(this);
    }
}
