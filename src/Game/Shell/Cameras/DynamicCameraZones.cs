using Keepshore.Engine.Cameras;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Shell.Cameras;

/// <summary>
/// Selects the camera of a zone when the hero has come to rest there, so that running through a zone changes nothing, and gives it up as soon
/// as he leaves. A zone that is disabled or destroyed reports no exit, so the state of each zone is checked in every step.
/// </summary>
public sealed class DynamicCameraZoneSystem(
    GameContext context, ITargetCameraController cameras, ICharactersController characters, Clock clock, Log log) : IUpdateSystem
{
    /// <summary>Seconds for which the hero has to stand still in a zone before its camera is selected.</summary>
    private const float RestTime = .8f;

    private readonly Group<GameEntity> _zones = context.GetGroup(GameMatcher.AllOf(GameMatcher.DynamicCameraZone).AndNoneOf(GameMatcher.Destroyed));

    /// <summary>The zones in which the hero has come to rest and still is, the earliest first.</summary>
    private readonly List<DynamicCameraZoneComponent> _activeZones = [];

    private Vector3 _heroPosition;
    private double _lastMove;

    public void Update()
    {
        var position = characters.PlayerMain?.Transform.Position ?? default;
        if (position != _heroPosition)
            (_heroPosition, _lastMove) = (position, clock.Time);
        if (_activeZones.RemoveAll(static zone => zone.TriggerZone is not { IsGone: false, IsActive: true }) > 0)
            Leave();
        if (clock.Time - _lastMove < RestTime)
            return;
        foreach (var entity in _zones)
        {
            var zone = entity.DynamicCameraZone;
            if (zone.TriggerZone.IsActive && !_activeZones.Contains(zone))
                Enter(zone);
        }
    }

    private void Enter(DynamicCameraZoneComponent zone)
    {
        _activeZones.Add(zone);
        if (zone.VirtualCamera is { } camera)
            cameras.SetVirtualCamera(camera, checkPriority: true);
        else
            log.Error($"[{nameof(DynamicCameraZoneSystem)}] ZoneActivate error VirtualCamera");
    }

    private void Leave()
    {
        if (_activeZones.Find(static zone => zone.VirtualCamera is not null) is { } zone)
            cameras.SetVirtualCamera(zone.VirtualCamera, checkPriority: false);
        else
            cameras.SetDefaultCamera();
    }
}

/// <summary>A zone and the camera for a hero who rests in it.</summary>
[Game(64)]
public sealed class DynamicCameraZoneComponent : IEntityComponent
{
    public TriggerZone TriggerZone = null!;
    public VirtualCamera VirtualCamera = null!;
}

/// <summary>Gives a place a camera of its own.</summary>
public sealed class OcDynamicCameraZone : ObjectComponent<DynamicCameraZoneComponent>;
