using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui.Localization;
using R3;

namespace Keepshore.Game.Progression.Days;

/// <summary>The goals of the day. It tracks them and keeps their progress in the record of the day.</summary>
public sealed class DailyGoals(
    DayRecord today, GameConfig config, ISceneController scenes, IMissionsController missions, ILocalizationProvider localization, SignalBus signals, Lifetime lifetime, Log log)
    : IInitializable, IDisposable
{
    private readonly List<Mission> _goals = [];

    /// <summary>All goals, also reached ones; empty before <see cref="Begin"/>.</summary>
    public IReadOnlyList<Mission> All => _goals;

    /// <summary>Whether the points of any goal can be claimed.</summary>
    public bool HasReady => _goals.Exists(IsReady);

    /// <summary>Whether a goal was reached and its points can be claimed.</summary>
    public static bool IsReady(Mission goal) => goal is { IsCompleted: true, IsClaimed: false };

    public void Initialize() => localization.OnChangeLanguage.Subscribe(_ => _goals.ForEach(goal => goal.SetCaptionTemplate(missions.GetMissionCaption(goal)))).TiedTo(lifetime);

    public void Dispose()
    {
        foreach (var goal in _goals)
            goal.Dispose();
        _goals.Clear();
    }

    /// <summary>Tracks the goals of today from now on, and first starts a new day if the last one is over.</summary>
    public void Begin()
    {
        Dispose();
        today.Renew();
        foreach (var row in config.GetDailyMissionsData().MissionsDatas)
        {
            if (missions.CreateMission(row) is { } goal)
                Track(goal);
            else
                log.Error($"[{nameof(DailyMissionsController)}] mission == null {row.MissionType}; number = {row.Number}");
        }
        signals.Fire(new SignalSaveGame());
    }

    private void Track(Mission goal)
    {
        // On a journey, some goals have nothing to track, which is no fault.
        goal.OnCompleteWithError.Where(_ => !scenes.IsTravelLevel)
            .Subscribe(error => log.Error($"[{nameof(DailyMissionsController)}] CompleteMissionWithError number: {goal.MissionData.Number}; error : {error}")).TiedTo(goal.Disposable);
        // Only the current mission shows an arrow, until the player asks for the way to a goal.
        goal.ShowIndicator(false);
        goal.Init();
        if (goal.HasError)
            return;
        today.Restore(goal);
        goal.OnComplete.Merge(goal.OnUpdateProgress).Subscribe(today.Save).TiedTo(goal.Disposable);
        _goals.Add(goal);
    }
}
