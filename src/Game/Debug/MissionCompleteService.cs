/*
 * Connects the debug button to MissionShortcuts: whenever mission info is shown, the button is
 * enabled or disabled by mission type, and a click runs the shortcut for the current mission. A
 * refusal arrives as MissionCompleteException and goes to a window and the log, while other
 * exceptions pass through.
 */
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Debug;

/// <summary>Handles the button with which testers prepare the end of the current mission. The game's own rules then complete it.</summary>
public sealed class MissionCompleteService(
    IMissionsController missions, UiMissionsView panel, IModalWindowController windows, MissionShortcuts shortcuts, Log log) : IInitializable
{
    public void Initialize()
    {
        panel.completeMissionDebugBtn.Clicked.Subscribe(_ => Complete()).TiedTo(panel);
        missions.OnShowMissionInfo.Subscribe(mission => panel.completeMissionDebugBtn.IsInteractable = shortcuts.Has(mission.MissionData.MissionType))
            .TiedTo(panel);
    }

    private void Complete()
    {
        if (missions.CurrentMission?.MissionData is not { } row || !shortcuts.Has(row.MissionType))
        {
            log.Error($"[{nameof(MissionCompleteService)}] No complete strategy for mission type '{missions.CurrentMission?.MissionData.MissionType}'");
            return;
        }
        try
        {
            shortcuts.Take(row);
            // Reached only when Take didn't throw, so after a refusal the button stays enabled for
            // another try.
            panel.completeMissionDebugBtn.IsInteractable = false;
        }
        catch (MissionCompleteException e)
        {
            string text = $"Mission {row.Number} - {row.MissionType} complete failed.\n{e.Message}";
            windows.UiNotificationOk(text);
            log.Error(text);
        }
    }
}
