using Keepshore.Engine.Loop;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>Gives leave to adverts and offers that open by themselves: never in a fight, and never soon after the start or after another one.</summary>
public sealed class Interruptions(GameConfig config, ISceneController scenes, Clock clock)
{
    private double _last = clock.Realtime;

    /// <returns>False when it has to wait.</returns>
    public bool TryBegin()
    {
        if (scenes.IsTravelLevel || clock.Realtime - _last < config.GetAdConfigData().InterruptionDelayTime)
            return false;
        _last = clock.Realtime;
        return true;
    }
}
