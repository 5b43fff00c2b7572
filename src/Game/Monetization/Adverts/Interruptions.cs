using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>
/// Gives leave to adverts and offers that open by themselves: never in a fight, never soon after the start or after another one, and never
/// soon after a victory or the opening of a new part of the home island.
/// </summary>
public sealed class Interruptions(SignalBus signals, GameConfig config, ISceneController scenes, Clock clock, Lifetime lifetime) : IInitializable
{
    /// <summary>Seconds of real time for which a success belongs to the player alone.</summary>
    private const float Joy = 60;

    private double _last = clock.Realtime;
    private double _joyEnd;

    public void Initialize()
        => Observable.Merge(
            signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).AsUnitObservable(),
            signals.GetStream<SignalLevelComplete>().AsUnitObservable(),
            signals.GetStream<SignalBuildingBuild>().Where(static signal => OpensGround(signal.Building)).AsUnitObservable())
            .Subscribe(_ => _joyEnd = clock.Realtime + Joy).TiedTo(lifetime);

    /// <returns>False when it has to wait.</returns>
    public bool TryBegin()
    {
        if (scenes.IsTravelLevel || clock.Realtime < _joyEnd || clock.Realtime - _last < config.GetAdConfigData().InterruptionDelayTime)
            return false;
        _last = clock.Realtime;
        return true;
    }

    /// <summary>The camera shows what lies behind it.</summary>
    private static bool OpensGround(BuildingView building) => building.Entity is { HasBuildTrigger: true, BuildTrigger.Data.BuildAction: EBuildingBuildAction.FlyToTarget };
}
