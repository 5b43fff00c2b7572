using Keepshore.Game.Economy;
using Keepshore.Game.Ecs;
using R3;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>Runs the zones in which next levels are paid for.</summary>
public interface IUpgradeTriggerZoneAddedReactiveSystem
{
    /// <summary>A number on the ground has changed.</summary>
    Observable<Unit> OnUpdateSpendProcess { get; }

    Observable<TimerStartForBuilding> OnStartTimer { get; }

    /// <summary>Reads from the save what was paid, and goes on at once when that was all.</summary>
    void RestoreProgress(GameEntity entity);

    /// <summary>Shows or hides the zone as the building's state asks.</summary>
    void CheckShowTriggerZone(GameEntity entity);

    /// <returns>True when no time of this building runs.</returns>
    bool IsCompleteUpgradeProcess(GameEntity entity, out bool isTimerComplete, out DateTime completeDateTime, out int totalTime);

    /// <summary>Empty at the highest level.</summary>
    IReadOnlyList<CurrencyAmount> GetCurrencyAmountsLeftToComplete(GameEntity entity);
}
