using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Attacks;

namespace Keepshore.Game.Characters;

/// <summary>
/// The battle is won, or the hero has died, which doesn't end the battle. Who needs only the victory subscribes to <see cref="Victories.GetVictories"/>.
/// </summary>
public readonly record struct SignalBattleComplete(bool IsWin);

/// <summary>Selects the victories among the signals.</summary>
public static class Victories
{
    public static Observable<SignalBattleComplete> GetVictories(this SignalBus signals)
        => signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin);

    /// <summary>
    /// Emits when the enemy's keep falls, and again with the victory, since the last raiders take a moment to fall after it. Who paid for help in between
    /// would pay in vain.
    /// </summary>
    public static Observable<Unit> GetSureVictories(this SignalBus signals)
        => signals.GetStream<SignalBuildingCastleMainDestroy>().AsUnitObservable().Merge(signals.GetVictories().AsUnitObservable());
}

/// <summary>The player has no soldiers left. Fired when the last one dies, and when the hero dies without soldiers.</summary>
public readonly record struct SignalPlayersSoldiersOver;

/// <summary>Shows the damage of a hit at each target that it reached. The position has no effect.</summary>
public readonly record struct SignalShowMultiplyDamageIndicator(HitData HitData, Vector3 WorldPosition);

public readonly record struct SignalShowSingleDamageIndicator(DamageData DamageData, Vector3 WorldPosition);

/// <summary>Shows the time until a resource has grown back.</summary>
public readonly record struct SignalShowRepairIndicator(Vector3 WorldPosition, SceneObject TargetGo, float RepairTime);
