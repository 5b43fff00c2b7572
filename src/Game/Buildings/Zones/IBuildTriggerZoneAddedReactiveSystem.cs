using Keepshore.Game.Economy;
using Keepshore.Game.Ecs;
using R3;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>Runs the zones in which buildings are paid for.</summary>
public interface IBuildTriggerZoneAddedReactiveSystem
{
    /// <summary>A number on the ground has changed.</summary>
    Observable<Unit> OnUpdateSpendProcess { get; }

    Observable<TimerStartForBuilding> OnStartTimer { get; }

    /// <param name="complete">Called when it stands, or when its time has begun to run.</param>
    void Build(GameEntity entity, Action? complete = null);

    void HideTriggerZone(GameEntity entity);

    /// <summary>Reads from the save what was paid.</summary>
    void RestoreProgress(GameEntity entity);

    /// <returns>True when no time of this building runs.</returns>
    bool IsCompleteBuildProcess(GameEntity entity, out bool isTimerComplete, out DateTime completeDateTime, out int totalTime);

    IReadOnlyList<CurrencyAmount> GetCurrencyAmountsLeftToComplete(GameEntity entity);
}
