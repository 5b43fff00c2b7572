using Keepshore.Engine.Entities;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Ecs.Components.World;

/// <summary>The views in the world that belong to the entity.</summary>
[Game(60)]
public sealed class UiViewsComponent : IEntityComponent
{
    public List<UiView> Value = [];
}
