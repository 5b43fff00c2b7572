using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Economy.Currencies;
using R3;

namespace Keepshore.Game.Progression.Missions;

/// <summary>The story's missions, one after another, and the maker of all missions.</summary>
public interface IMissionsController
{
    /// <summary>Null when there is no such kind of mission.</summary>
    Mission? CreateMission(MissionData data);

    /// <summary>Null before the first one starts.</summary>
    Mission? CurrentMission { get; }

    Observable<Mission> OnCurrentMissionChange { get; }

    /// <summary>The current mission has ended, whichever way.</summary>
    Observable<Mission> OnCurrentMissionComplete { get; }

    /// <summary>Told after <see cref="OnCurrentMissionComplete"/>.</summary>
    Observable<Mission> OnCurrentMissionSkipped { get; }

    /// <summary>The panel has finished showing a new mission.</summary>
    Observable<Mission> OnShowMissionInfo { get; }

    void SetNewMissionIndexDebug(int index);

    int GetMaxMissionIndex();

    bool TryGetMissionReward(MissionData data, [NotNullWhen(true)] out CurrencyAmount? reward);

    bool HasMissionData(IReadOnlyList<MissionData> list, int index, [NotNullWhen(true)] out MissionData? data);

    string GetMissionCaption(Mission mission);

    int GetCurrentMissionIndex();

    /// <summary>Shows or hides the arrow to the current mission's goal.</summary>
    void ShowMissionIndicator(bool isShown);
}

/// <summary>A story without missions.</summary>
public sealed class NoMissions(MissionFactory factory) : IMissionsController
{
    public Mission? CurrentMission => null;

    public Observable<Mission> OnCurrentMissionChange => Observable.Never<Mission>();

    public Observable<Mission> OnCurrentMissionComplete => Observable.Never<Mission>();

    public Observable<Mission> OnCurrentMissionSkipped => Observable.Never<Mission>();

    public Observable<Mission> OnShowMissionInfo => Observable.Never<Mission>();

    public Mission? CreateMission(MissionData data) => factory.Make(data);

    public void SetNewMissionIndexDebug(int index)
    {
    }

    public int GetMaxMissionIndex() => -1;

    public bool TryGetMissionReward(MissionData data, [NotNullWhen(true)] out CurrencyAmount? reward)
    {
        reward = null;
        return false;
    }

    public bool HasMissionData(IReadOnlyList<MissionData> list, int index, [NotNullWhen(true)] out MissionData? data)
    {
        data = index < list.Count ? list[index] : null;
        return data is not null;
    }

    public string GetMissionCaption(Mission mission) => factory.GetCaption(mission.MissionData);

    public int GetCurrentMissionIndex() => 0;

    public void ShowMissionIndicator(bool isShown)
    {
    }
}
