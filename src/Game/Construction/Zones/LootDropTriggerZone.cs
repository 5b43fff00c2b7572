using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Construction.Zones;

/// <summary>Has the hero drop his load when he leaves a group of zones, at the nearest of its points. Inside, he can take it up again.</summary>
public sealed class LootDropTriggerZone(IReadOnlyList<TriggerZone> triggerZones, IReadOnlyList<SceneObject> lootDropPoints) : Component
{
    private ICharactersController _charactersController = null!;

    public void Construct(ICharactersController charactersController)
    {
        _charactersController = charactersController;
        foreach (var zone in triggerZones)
        {
            zone.OnActivate.Subscribe(_ => charactersController.PlayerMain?.HasDropTriggerZoneActive = true).TiedTo(zone);
            zone.OnDeactivate.Subscribe(_ => Leave()).TiedTo(zone);
        }
    }

    /// <summary>Whoever leaves without a load may still take up what lies at the points.</summary>
    private void Leave()
    {
        if (triggerZones.Any(static zone => zone.IsActive) || _charactersController.PlayerMain is not { } hero || hero.IsEmptyStack())
            return;
        if (lootDropPoints.MinBy(point => Vector3.DistanceSquared(point.Transform.Position, hero.Transform.Position)) is not { } nearest)
            return;
        hero.DropLoot(nearest.Transform.Position);
        hero.HasDropTriggerZoneActive = false;
    }
}
