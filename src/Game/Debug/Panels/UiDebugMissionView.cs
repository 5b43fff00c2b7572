/*
 * Shows the current mission, jumps to another by its index, and switches two debug parts of the
 * missions view. Construct restores the remembered toggles and subscribes to everything that makes
 * the texts stale. Refresh then reads them anew from the missions controller, which holds the only
 * copy of the mission state.
 */
using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Storage;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Game.Debug.Panels;

/// <summary>
/// Starts any mission of the story. Its toggles, which are remembered, switch two additions to the player's own panel: the name of the
/// current mission, and a button to complete it.
/// </summary>
public sealed class UiDebugMissionView(IDebugSheet sheet) : UiDebugPanel
{
    /// <summary>Interval at which the displayed name is updated, in seconds.</summary>
    private const double NameInterval = 1 / 3d;

    public readonly Label textIndex = sheet.Text();
    public readonly Field inputFieldIndex = sheet.Field("Index");
    public readonly Button buttonSetIndex = sheet.Button("Go there");
    public readonly Label textData = sheet.Line().Text();
    public readonly Label textIsMock = sheet.Line().Text();
    public readonly Toggle toggleMissionComplete = sheet.Line().Toggle("Button to complete it");
    public readonly Toggle toggleMissionName = sheet.Toggle("Its name");

    private IMissionsController _missionsController = null!;
    private Log _log = null!;

    /// <summary>
    /// Gives the fallback text both when there is no current mission and when the mission returns
    /// no parameters.
    /// </summary>
    private string MissionName => _missionsController.CurrentMission?.MissionData.GetAnalyticsParams() ?? "mission or data is NULL";

    public void Construct(IMissionsController missionsController, UiMissionsView missionsView, Preferences preferences, Clock clock, Log log)
    {
        (_missionsController, _log) = (missionsController, log);
        Remember(toggleMissionComplete, "Debug.Mission.Complete", missionsView.completeMissionDebugBtn.Object);
        Remember(toggleMissionName, "Debug.Mission.Name", missionsView.missionNameText.Object);
        On(buttonSetIndex, SetIndex);
        OnShow.Subscribe(_ => Refresh()).TiedTo(this);
        missionsController.OnShowMissionInfo.Where(_ => Object.IsActiveInScene).Subscribe(_ => Refresh()).TiedTo(this);
        // Runs even while this panel is closed, because the name belongs to the player's panel.
        // The filter saves the work while the name is switched off.
        Observable.Interval(TimeSpan.FromSeconds(NameInterval), clock.RealTimers).Where(_ => toggleMissionName.IsOn)
            .Subscribe(_ => missionsView.missionNameText.Text = MissionName).TiedTo(this);

        // The stored value, false at first, is applied to the toggle and the part before the
        // handler is attached. From then on each change sets the part and is stored.
        void Remember(Toggle toggle, string key, SceneObject part)
        {
            var stored = new BoolPrefs(preferences, key, defaultValue: false);
            toggle.IsOn = part.IsActive = stored.Value;
            On(toggle, isOn => stored.Value = part.IsActive = isOn);
        }
    }

    private void Refresh()
    {
        var mission = _missionsController.CurrentMission;
        // Overwrites whatever was typed, and the label below copies its number from this field.
        inputFieldIndex.Text = _missionsController.GetCurrentMissionIndex().ToString(CultureInfo.InvariantCulture);
        textIndex.Text = $"Index {inputFieldIndex.Text}";
        textData.Text = MissionName;
        textIsMock.Text = $"Stands in for another: {(mission is { IsMockMission: true } ? $"True ({mission.OriginalMissionParams})" : "False")}";
    }

    private void SetIndex()
    {
        if (!int.TryParse(inputFieldIndex.Text, CultureInfo.InvariantCulture, out int index))
        {
            _log.Error($"[UiDebugMissionView] SetIndex parse error value to parse: '{inputFieldIndex.Text}'");
            return;
        }
        // Keeps the index within the story: if the highest is 40, then 99 leads to 40 and -5 to 0.
        // Refresh then replaces the typed number with the one the controller reports.
        _missionsController.SetNewMissionIndexDebug(Math.Clamp(index, 0, _missionsController.GetMaxMissionIndex()));
        Refresh();
    }
}
