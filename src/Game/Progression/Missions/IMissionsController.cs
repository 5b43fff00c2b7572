namespace Keepshore.Game.Progression.Missions;

/// <summary>Runs the missions of the story one after the other, and creates all missions.</summary>
public interface IMissionsController
{
    /// <summary>Returns null for an unknown kind of mission.</summary>
    Mission? CreateMission(MissionData data);

    /// <summary>The last mission that was started, which may have ended; null before the first one.</summary>
    Mission? CurrentMission { get; }

    /// <summary>
    /// Emits each new mission. One that continues at the start of a level isn't new, unless it is the first of the story.
    /// </summary>
    Observable<Mission> OnCurrentMissionChange { get; }

    /// <summary>Emits when the current mission has ended, whatever the result.</summary>
    Observable<Mission> OnCurrentMissionComplete { get; }

    /// <summary>Emits after <see cref="OnCurrentMissionComplete"/> when the mission was skipped.</summary>
    Observable<Mission> OnCurrentMissionSkipped { get; }

    /// <summary>Emits a mission when the panel has presented it.</summary>
    Observable<Mission> OnShowMissionInfo { get; }

    void SetNewMissionIndexDebug(int index);

    int GetMaxMissionIndex();

    int GetCurrentMissionIndex();

    /// <summary>Shows or hides the arrow to the target of the current mission.</summary>
    void ShowMissionIndicator(bool isShown);
}

/// <summary>Leads from goals outside the story into it.</summary>
internal static class WayIntoStory
{
    /// <summary>Shows the way to the target of the current mission. If that is the one that asks for it, there is none.</summary>
    public static void FlyToCurrent(this IMissionsController missions, Mission asking, Action? complete)
    {
        if (missions.CurrentMission is { IsDispose: false } current && current != asking)
            current.FlyToTarget(complete);
        else
            complete?.Invoke();
    }
}
