using Keepshore.Game.Buildings;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Construction.Castle;

/// <summary>Handles a new player level: upgrades the buildings that depend on it, and unlocks those that have waited for it.</summary>
public sealed class TownGrowth(
    IBuildingsController buildings, IBuildingsProvider provider, IUpgradeProvider upgrades, ICameraHighlightController cameras, IPlayerService player,
    ICastleLevelUpController levels, ISceneController scenes, SignalBus signals, Lifetime lifetime) : IInitializable
{
    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            signals.GetStream<SignalLevelPrepareComplete>().Subscribe(_ => CatchUp()).TiedTo(lifetime);
    }

    public void Grow(int level)
    {
        foreach (var entity in provider.GetUpgradeByCastleLevelUp())
        {
            var role = entity.UpgradeByCastleLevelUp.Data;
            if (!role.ShouldUpgradeEachLevel && role.RequiredLevel != level || !upgrades.CanUpgrade(entity, out _))
                continue;
            if (entity.HasBuildTrigger)
                cameras.AddInQueue(entity.Building, static building => building.Upgrade());
            else
                entity.Building.Upgrade();
        }
        buildings.CheckUnlockBuildings();
    }

    /// <summary>Raises the buildings to which the camera was still on its way when the game was closed, or that are newer than the player's level.</summary>
    private void CatchUp()
    {
        // The window of a new level is still to come, and raises its buildings.
        if (levels.HasLevelUp())
            return;
        foreach (var entity in provider.GetUpgradeByCastleLevelUp())
        {
            if (entity.Building.Level == 1 && entity.UpgradeByCastleLevelUp.Data is { ShouldUpgradeEachLevel: false } role
                && player.Player.Level.CurrentValue >= role.RequiredLevel && upgrades.CanUpgrade(entity, out _))
                entity.Building.LevelUp();
        }
    }
}

/// <summary>Upgrades the building when the player reaches a certain level, or every level.</summary>
public sealed class OcUpgradeByCastleLevelUp : Role<OcUpgradeByCastleLevelUp, UpgradeByCastleLevelUpComponent>
{
    public int RequiredLevel { get; init; }
    public bool ShouldUpgradeEachLevel { get; init; }
}

[Game(47)]
public sealed class UpgradeByCastleLevelUpComponent : DataComponent<OcUpgradeByCastleLevelUp>;

/// <summary>Marks the building whose level is the player's level.</summary>
public sealed class OcBuildingCharacterLevel : Role<OcBuildingCharacterLevel, BuildingCharacterLevelComponent>;

[Game(2)]
public sealed class BuildingCharacterLevelComponent : DataComponent<OcBuildingCharacterLevel>;
