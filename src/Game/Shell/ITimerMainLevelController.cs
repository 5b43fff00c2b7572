using R3;

namespace Keepshore.Game.Shell;

/// <summary>Counts the seconds played at home, over all runs.</summary>
public interface ITimerMainLevelController
{
    Observable<long> OnUpdateTimePassedSeconds { get; }

    long TimePassedSeconds { get; }
}
