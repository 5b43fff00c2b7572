using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Characters.Harvest;

/// <summary>Finds resources in the level, and removes those that the save lists as used up.</summary>
public interface ICollectedResourceController
{
    /// <summary>Emits a resource that has grown back.</summary>
    Observable<CollectedResource> OnRepair { get; }

    CollectedResource? GetNearestMiningResource(Vector3 position);

    /// <summary>
    /// Returns the nearest resource of this currency on which the character may work, if possible one that grows back. If all are used up,
    /// returns the nearest of them.
    /// </summary>
    CollectedResource? GetNearestMiningResourceByType(Vector3 position, string currencyId, CharacterView character);

    /// <summary>
    /// Returns the resources in a cone, without those that are used up. The angle is in degrees from edge to edge. The list is valid until the next call.
    /// </summary>
    IReadOnlyList<CollectedResource> GetNearestMiningResourcesByAngleRange(Vector3 position, Vector3 forward, float range, float angleRange);

    /// <summary>Whether the hero would need fewer blows if they were stronger. Giants don't count, since he fells each only once in that time.</summary>
    /// <param name="factor">Factor by which they would be stronger.</param>
    /// <param name="seconds">The time for which they would be.</param>
    bool WouldSpareBlows(CharacterView hero, float factor, float seconds);

    /// <summary>Removes for good all resources that have a guid and don't grow back.</summary>
    void DestroyAllNonRepairCollectedResources();
}

/// <inheritdoc cref="ICollectedResourceController"/>
public sealed class CollectedResourceController(CharactersHelper helper, SignalBus signals, IServices services, Scene scene, Lifetime lifetime)
    : ICollectedResourceController, ISceneDataLoad, ISetLoadedData
{
    private readonly List<CollectedResource> _found = [];
    private readonly List<CollectedResource> _resources = [];
    private readonly LiveSet<CollectedResource> _live = scene.Live<CollectedResource>();
    private List<CollectedResource> _placed = [];
    private List<string> _destroyed = [];

    public Observable<CollectedResource> OnRepair => signals.GetStream<SignalCollectedResourceRepair>().Select(static signal => signal.CollectedResource);

    /// <summary>Resources that are active now, as a list that can be searched.</summary>
    private List<CollectedResource> Resources
    {
        get
        {
            _resources.Clear();
            foreach (var resource in _live)
                _resources.Add(resource);
            return _resources;
        }
    }

    public void SetSceneData(SceneLoadedDto sceneData) => _placed = sceneData.collectedResources;

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        _destroyed = data.LevelVo.CollectedResourceDestroyed;
        var gone = _destroyed.ToHashSet();
        foreach (var resource in _placed)
        {
            if (gone.Contains(resource.Guid))
                resource.Object.Destroy();
            else
                services.Inject(resource.Object);
        }
        signals.GetStream<SignalCollectedResourceDestroyGuid>().Subscribe(signal => MarkAsDestroyed(signal.Guid)).TiedTo(lifetime);
    }

    public CollectedResource? GetNearestMiningResource(Vector3 position)
        => helper.GetNearestTarget(position, Resources, static resource => resource.CanCollect);

    public CollectedResource? GetNearestMiningResourceByType(Vector3 position, string currencyId, CharacterView character)
    {
        var resources = Resources;
        return helper.GetNearestTarget(position, resources, resource => resource.CanCollect && IsFor(resource))
            ?? helper.GetNearestTarget(position, resources, IsFor);

        bool IsFor(CollectedResource resource)
            => resource.CollectedCurrency?.Id == currencyId && resource.CheckApplyDamageCondition(character, isBaseTarget: false);
    }

    public IReadOnlyList<CollectedResource> GetNearestMiningResourcesByAngleRange(Vector3 position, Vector3 forward, float range, float angleRange)
    {
        _found.Clear();
        foreach (var resource in _live)
        {
            if (!resource.CanCollect)
                continue;
            var offset = resource.Transform.Position - position;
            // On the ground, or somebody on a slope would miss what stands right below him, and strike at it for ever.
            if (offset.Length() <= range && (offset with { Y = 0 }).IsInCone(forward, angleRange))
                _found.Add(resource);
        }
        return _found;
    }

    public bool WouldSpareBlows(CharacterView hero, float factor, float seconds)
    {
        foreach (var resource in _live)
        {
            if (resource is not InteractiveObject { ShouldRepair: true } thing || thing.RepairTime > seconds)
                continue;
            float blows = thing.Health / hero.GetItemBonusObjectDamageAdd(thing.WeaponId);
            if (MathF.Ceiling(blows / factor) < MathF.Ceiling(blows))
                return true;
        }
        return false;
    }

    public void DestroyAllNonRepairCollectedResources()
    {
        foreach (var resource in scene.FindAll<InteractiveObject>(alsoInactive: true)
            .Where(static resource => !resource.ShouldRepair && resource.Guid.Length > 0))
        {
            MarkAsDestroyed(resource.Guid);
            resource.Object.Destroy();
        }
    }

    private void MarkAsDestroyed(string guid)
    {
        if (!_destroyed.Contains(guid))
            _destroyed.Add(guid);
    }
}

/// <summary>A resource that has a guid and doesn't grow back was used up.</summary>
public readonly record struct SignalCollectedResourceDestroyGuid(string Guid);

public readonly record struct SignalCollectedResourceRepair(CollectedResource CollectedResource);
