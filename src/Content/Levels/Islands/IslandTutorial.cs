using Keepshore.Content.Windows;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data;
using Keepshore.Game.Progression.Tutorial;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Leads the player from camp to camp on islands that teach him something, and on each one after the victory to where he captures it.</summary>
internal sealed class IslandTutorial(IslandPlan plan, SceneObject level)
{
    /// <summary>Number of the first island with barracks, which bring raiders back. The player learns there to break them first.</summary>
    private const int FirstWithBarracks = 3;

    /// <summary>Numbers in the keys of the steps, which must not move the keys of the other things.</summary>
    private const int CaptureNumber = 0xfe, FightingNumber = 0xfd, FirstNumber = 0xf0;

    private readonly SceneObject _steps = new("Tutorial", new TutorialSceneController());

    public SceneObject Make()
    {
        if (plan.Number == 1)
        {
            // Nothing waits for this page. It is shown only when the player lands, not in the middle of the battle.
            Add("Fighting", FightingNumber, new TsShowUiHelp
            {
                stepName = "fighting", view = Hints.Fighting, hasRequiredSteps = false, delayActivateSeconds = 1.5f, autocompleteTime = 7,
            });
        }
        TutorialStep[] before = [];
        var camps = plan.Number switch { 1 => level.FindAll<Squad>(), FirstWithBarracks => [level.Find<Squad>()!], _ => [] };
        foreach (var (i, camp) in camps.Index())
            before = Add("Camp", FirstNumber + i, new TsAttackSquad { stepName = $"camp_{i + 1}", targetSquad = camp, RequiredSteps = before });
        if (plan.Number == FirstWithBarracks)
        {
            before = Add("Barracks", FirstNumber + camps.Count, new TsDestroyBuilding
            {
                stepName = "barracks", buildingViewDestroy = level.Find<OcSquadRepair>()!.Object.Require<BuildingView>(), caption = "hint_barracks",
                RequiredSteps = before,
            });
        }
        Add("Capture", CaptureNumber, new TsCompleteLevel
        {
            stepName = "capture", completeTriggerZone = level.Find<CompleteLevelTriggerZone>()!.TriggerZone, RequiredSteps = before,
        });
        return _steps;
    }

    /// <returns>The step, as the one that the next one requires.</returns>
    private TutorialStep[] Add(string name, int number, TutorialStep step)
    {
        _steps.Add(new SceneObject(name, new MapGuid(plan.GuidOf(number)), step));
        return [step];
    }
}
