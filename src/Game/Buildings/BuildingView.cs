using Keepshore.Engine.Composition;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>A building in the scene.</summary>
public sealed class BuildingView : EntityView
{
    public bool IsEnemy { get; init; }

    /// <summary>0 until it is built.</summary>
    public int Level { get; private set; }

    public void SetLevel(int value) => Level = value;

    public void CreateEntity(GameContext context, IServices services)
    {
        var entity = context.CreateEntity();
        entity.AddBuildingView(this);
        Link(entity, services);
    }
}
