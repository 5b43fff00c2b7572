/*
 * Keeps the list of the level's collected resources and answers which of them are nearest or lie
 * within a cone. SetSceneData has to run before SetLoadedData, which destroys the resources that
 * the loaded data lists as destroyed, injects services into the others and then subscribes to the
 * signals that keep the list current. The searches read that same list, while guids of destroyed
 * resources go into the loaded data's own list.
 */
using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Signals;
using R3;

namespace Keepshore.Game.Economy;

/// <inheritdoc cref="ICollectedResourceController"/>
public sealed class CollectedResourceController(CharactersHelper helper, SignalBus signals, IServices services, Lifetime lifetime)
    : ICollectedResourceController, ISceneDataLoad, ISetLoadedData
{
    private readonly List<CollectedResource> _found = [];
    private List<CollectedResource> _resources = [];
    private List<string> _destroyed = [];

    public Observable<CollectedResource> OnRepair => signals.GetStream<SignalCollectedResourceRepair>().Select(static signal => signal.CollectedResource);

    public void SetSceneData(SceneLoadedDto sceneData) => _resources = sceneData.collectedResources;

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        // A missing list is created inside the loaded data, so guids that Forget adds later land
        // there too.
        _destroyed = data.LevelVo.CollectedResourceDestroyed ??= [];
        var gone = _destroyed.ToHashSet();
        foreach (var resource in _resources)
        {
            if (gone.Contains(resource.Guid))
                resource.Object.Destroy();
            else
                services.Inject(resource.Object);
        }
        // Runs after the loop, because removing entries during the enumeration would throw.
        _resources.RemoveAll(static resource => resource.IsGone);
        // This signal only records the guid; the next one only takes the resource off the list.
        signals.GetStream<SignalCollectedResourceDestroyGuid>().Subscribe(signal => Forget(signal.Guid)).TiedTo(lifetime);
        signals.GetStream<SignalCollectedResourceDestroy>().Subscribe(signal => _resources.Remove(signal.CollectedResource)).TiedTo(lifetime);
        signals.GetStream<SignalCollectedResourceCreate>().Subscribe(signal => _resources.Add(signal.CollectedResource)).TiedTo(lifetime);
    }

    public CollectedResource? GetNearestMiningResource(Vector3 position)
        => helper.GetNearestTarget(position, _resources, static resource => resource.CanCollect);

    public CollectedResource? GetNearestMiningResourceByType(Vector3 position, string currencyId, CharacterView character)
    {
        // Resources that can be collected now win, even over nearer ones. Only if there is none
        // does the second search accept any active match.
        return helper.GetNearestTarget(position, _resources, resource => resource.CanCollect && IsFor(resource))
            ?? helper.GetNearestTarget(position, _resources, IsFor);

        bool IsFor(CollectedResource resource) => resource.Object.IsActiveInScene && resource.CollectedCurrency?.Id == currencyId
            && resource.CheckApplyDamageCondition(character, isBaseTarget: false);
    }

    public IReadOnlyList<CollectedResource> GetNearestMiningResourcesByAngleRange(Vector3 position, Vector3 forward, float range, float angleRange)
    {
        // The list is reused, so the next call overwrites a result that a caller still holds.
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

    public void DestroyAllNonRepairCollectedResources()
    {
        // The array is a snapshot, since the loop removes from the list it filters. Resources with
        // an empty guid are left alone.
        foreach (var resource in _resources.Where(static resource => resource is InteractiveObject { ShouldRepair: false } && resource.Guid.Length > 0).ToArray())
        {
            Forget(resource.Guid);
            resource.Object.Destroy();
            _resources.Remove(resource);
        }
    }

    private void Forget(string guid)
    {
        // Keeps each guid from being added twice.
        if (!_destroyed.Contains(guid))
            _destroyed.Add(guid);
    }
}
