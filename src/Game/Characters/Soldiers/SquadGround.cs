using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>The marked ground where the squad of a building stands. Until the building is built, a padlock lies there while it can be paid for.</summary>
public sealed class SquadGround(SceneObject mark, SceneObject padlock) : Component
{
    protected override void OnStarted()
    {
        if (Object.FindAbove<BuildingView>() is not { } building || Object.FindAbove<OcBuildTrigger>()?.BuildTriggerZone is not { } zone)
        {
            mark.IsActive = false;
            return;
        }
        Show();
        zone.OnShow.Subscribe(_ => Show()).TiedTo(this);
        building.OnLevelChange.Subscribe(_ => Show()).TiedTo(this);

        void Show()
        {
            padlock.IsActive = zone.Object.IsActive;
            mark.IsActive = building.Level > 0 || padlock.IsActive;
        }
    }
}
