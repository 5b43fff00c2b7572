using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Progression.Days;

/// <summary>Creates the goals of the day, and keeps their progress in its record.</summary>
public sealed class DailyGoalFactory(DayRecord today, GameConfig config, ISceneController scenes, MissionFactory missions, Log log)
{
    /// <summary>Creates each goal of the table when the caller reaches it, and tracks it from then on. Goals with an error are left out.</summary>
    public IEnumerable<Mission> Begin()
    {
        foreach (var row in config.GetDailyMissionsData().MissionsDatas)
        {
            if (missions.MakeDaily(row) is not { } goal)
                log.Error($"[{nameof(DailyMissionsController)}] mission == null {row.MissionType}; number = {row.Number}");
            else if (TryTrack(goal))
                yield return goal;
        }
    }

    private bool TryTrack(Mission goal)
    {
        // On a journey, some goals have nothing to track, which is no fault.
        goal.OnCompleteWithError.Where(_ => !scenes.IsTravelLevel)
            .Subscribe(error => log.Error($"[{nameof(DailyMissionsController)}] CompleteMissionWithError number: {goal.MissionData.Number}; error : "
                + $"{error}")).TiedTo(goal.Disposable);
        // Only the current mission shows an arrow, until the player asks for the way to a goal.
        goal.ShowIndicator(false);
        goal.Init();
        if (goal.HasError)
            return false;
        today.Restore(goal);
        goal.OnComplete.Merge(goal.OnUpdateProgress).Subscribe(today.Save).TiedTo(goal.Disposable);
        return true;
    }
}
