using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>The building where a squad is made whole again.</summary>
public sealed class OcSquadRepair : ObjectComponent
{
    public Squad? Squad { get; init; }

    protected override void Init()
    {
        base.Init();
        Entity.AddBuildingSquadRepair(this);
    }
}
