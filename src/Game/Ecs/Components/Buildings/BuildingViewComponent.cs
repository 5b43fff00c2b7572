using Keepshore.Engine.Entities;
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

/// <summary>The building that the entity stands for.</summary>
[Game(8)]
public sealed class BuildingViewComponent : IEntityComponent
{
    public BuildingView BuildingView = null!;
}
