using System.Numerics;
using Keepshore.Game.Characters;
using Keepshore.Game.Shell;

namespace Keepshore.Game.Economy;

/// <inheritdoc cref="ICollectedResourceController"/>
public sealed class CollectedResourceController(CharactersHelper helper) : ICollectedResourceController, ISceneDataLoad
{
    private readonly List<CollectedResource> _found = [];
    private List<CollectedResource> _resources = [];

    public void SetSceneData(SceneLoadedDto sceneData) => _resources = sceneData.collectedResources;

    public CollectedResource? GetNearestMiningResource(Vector3 position)
        => helper.GetNearestTarget(position, _resources, static resource => resource.CanCollect);

    public IReadOnlyList<CollectedResource> GetNearestMiningResourcesByAngleRange(Vector3 position, Vector3 forward, float range, float angleRange)
    {
        _found.Clear();
        foreach (var resource in _resources)
        {
            if (resource.IsGone || !resource.CanCollect)
                continue;
            var way = resource.Transform.Position - position;
            if (way.Length() <= range && CharactersHelper.IsInCone(forward, way, angleRange))
                _found.Add(resource);
        }
        return _found;
    }
}
