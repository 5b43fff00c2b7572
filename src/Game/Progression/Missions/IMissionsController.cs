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
