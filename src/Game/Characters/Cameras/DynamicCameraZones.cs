using Keepshore.Engine.Cameras;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Cameras;

/// <summary>Selects the camera of a zone while the hero is there. In several zones at once, a later camera of the level's list comes first.</summary>
public sealed class DynamicCameraZoneSystem(GameContext context, ITargetCameraController cameras, Log log) : ReactiveSystem<GameEntity>(context)
{
    /// <summary>The zones that are active, the earliest first.</summary>
    private readonly List<DynamicCameraZoneComponent> _activeZones = [];

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.Collect(GameMatcher.DynamicCameraZone.Added);

    protected override bool Filter(GameEntity entity) => entity is { HasDynamicCameraZone: true, IsDestroyed: false };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            var zone = entity.DynamicCameraZone;
            zone.TriggerZone.OnActivate.Subscribe(_ => Enter(zone)).TiedTo(zone.TriggerZone);
            zone.TriggerZone.OnDeactivate.Subscribe(_ => Leave(zone)).TiedTo(zone.TriggerZone);
            if (zone.TriggerZone.IsActive)
                Enter(zone);
        }
    }

    private void Enter(DynamicCameraZoneComponent zone)
    {
        if (zone.VirtualCamera is not { } camera)
        {
            log.Error($"[{nameof(DynamicCameraZoneSystem)}] ZoneActivate error VirtualCamera");
            return;
        }
        cameras.SetVirtualCamera(camera, checkPriority: true);
        _activeZones.Add(zone);
    }

    private void Leave(DynamicCameraZoneComponent zone)
    {
        if (!_activeZones.Remove(zone))
            return;
        if (_activeZones is [var first, ..])
            cameras.SetVirtualCamera(first.VirtualCamera, checkPriority: false);
        else
            cameras.SetDefaultCamera();
    }
}

/// <summary>A zone and the camera for a hero who is in it.</summary>
[Game(64)]
public sealed class DynamicCameraZoneComponent : IEntityComponent
{
    public TriggerZone TriggerZone = null!;
    public VirtualCamera VirtualCamera = null!;
}

/// <summary>Gives a place a camera of its own.</summary>
public sealed class OcDynamicCameraZone : ObjectComponent<DynamicCameraZoneComponent>;
