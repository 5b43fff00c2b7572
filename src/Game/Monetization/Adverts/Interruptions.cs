using Keepshore.Game.Battle;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>
/// Decides when adverts and offers may open by themselves: never on a journey or between a defeat and the player's next success, and only some time after
/// the start, after the previous one, and after a won battle or the opening of a new part of the home island.
/// </summary>
public sealed class Interruptions(SignalBus signals, GameConfig config, ISceneController scenes, Clock clock, Lifetime lifetime) : IInitializable
{
    /// <summary>Time without interruptions after a success, in seconds of real time.</summary>
    private const float CalmTime = 60;

    private double _lastInterruption = clock.Realtime;
    private double _calmEnd;

    /// <summary>Whether the hero was defeated or has lost all soldiers, and the player has neither won nor built anything since.</summary>
    private bool _isDefeated;

    public void Initialize()
    {
        Observable.Merge(
            signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).AsUnitObservable(),
            signals.GetStream<SignalLevelComplete>().AsUnitObservable(),
            signals.GetStream<SignalBuildingBuild>().Where(static signal => OpensGround(signal.Building)).AsUnitObservable())
            .Subscribe(_ => _calmEnd = clock.Realtime + CalmTime).TiedTo(lifetime);
        signals.GetStream<SignalBattleComplete>().Subscribe(signal => _isDefeated = !signal.IsWin).TiedTo(lifetime);
        signals.GetStream<SignalPlayersSoldiersOver>().Subscribe(_ => _isDefeated = true).TiedTo(lifetime);
        signals.GetStream<SignalBuildingBuild>().Subscribe(_ => _isDefeated = false).TiedTo(lifetime);
        signals.GetStream<SignalStartBuildingUpgrade>().Subscribe(_ => _isDefeated = false).TiedTo(lifetime);
    }

    /// <returns>False when the interruption has to wait.</returns>
    public bool TryBegin()
    {
        if (scenes.IsTravelLevel || _isDefeated || clock.Realtime < _calmEnd
            || clock.Realtime - _lastInterruption < config.GetAdConfigData().InterruptionDelayTime)
            return false;
        _lastInterruption = clock.Realtime;
        return true;
    }

    /// <summary>Whether the building opens a new part of the island, to which the camera then flies.</summary>
    private static bool OpensGround(BuildingView building)
        => building.Entity is { HasBuildTrigger: true, BuildTrigger.Data.BuildAction: EBuildingBuildAction.FlyToTarget };
}
