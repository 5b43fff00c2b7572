/*
 * Settles new player levels, but only outside travel levels. Each signal runs through Grow, which
 * pays rewards and upgrades dependent buildings level by level, then checks for unlocks, asks for
 * a save and reports completion. LevelUpRaw in the save lists the levels still to be settled.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Upgrades;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Signals;
using R3;

namespace Keepshore.Game.Buildings;

/// <summary>Answers a new level of the player: pays its reward, opens what has waited for it, and raises what grows with it.</summary>
public sealed class CastleGrowth(
    SignalBus signals,
    ISceneController scenes,
    IBuildingsController buildings,
    IBuildingsProvider provider,
    IUpgradeProvider upgrades,
    IGameDataController data,
    ICurrencyController purse,
    GameConfig gameConfig,
    Lifetime lifetime) : IInitializable
{
    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            signals.GetStream<SignalUpgradeCastleLevelUpRaw>().Subscribe(signal => Grow(signal.Level)).TiedTo(lifetime);
    }

    private void Grow(IReadOnlyList<int> levels)
    {
        signals.Fire(new SignalPlaySoundFx(gameConfig.GetSoundData().soundLevelUp));
        // Removal from the save claims a level: if 5 is settled and [5, 6] arrives later, only 6
        // is handled.
        foreach (int level in levels)
        {
            // It may have been answered while it waited to be shown.
            if (data.CurrentGameData.LevelUpRaw?.Remove(level) != true)
                continue;
            Reward(level);
            Raise(level);
        }
        // Runs after the loop, so that it sees the buildings already raised.
        buildings.CheckUnlockBuildings();
        signals.Fire(new SignalSaveGame());
        signals.Fire(new SignalUpgradeCastleLevelUpRawComplete());
    }

    private void Reward(int level)
    {
        // The reward starts from the position of the character level building, so it is paid only
        // if that building exists.
        if (gameConfig.GetLevelsConfigData().HasLevelReward(level, out var reward) && provider.GetCharacterLevelEntity() is { } banner)
            purse.SpendToResourcePanel(reward, banner.BuildingView.BuildingView.Transform.Position);
    }

    private void Raise(int level)
    {
        foreach (var entity in provider.GetUpgradeByCastleLevelUp())
        {
            var role = entity.UpgradeByCastleLevelUp.Data;
            // A building with RequiredLevel 5 rises only when 5 itself is handled, not at 6.
            if ((role.ShouldUpgradeEachLevel || role.RequiredLevel == level) && upgrades.CanUpgrade(entity, out _))
                entity.BuildingView.BuildingView.Upgrade();
        }
    }
}
