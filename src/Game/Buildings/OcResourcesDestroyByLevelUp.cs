using Keepshore.Engine.Objects;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>Clears away what lies in the building's way when it reaches a level.</summary>
public sealed class OcResourcesDestroyByLevelUp : ObjectComponent
{
    public IReadOnlyDictionary<int, IReadOnlyList<SceneObject>> ResourcesDestroyByLevel { get; init; } = new Dictionary<int, IReadOnlyList<SceneObject>>();

    protected override void Init()
    {
        base.Init();
        Entity.AddResourcesDestroyByLevelUp(this);
    }
}
