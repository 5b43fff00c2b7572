/*
 * Plays one whole attack with the ballista. At home the building gains a level and the camera
 * looks at it, then it goes along to the first travel level as the army. There the hero walks into
 * its trigger zone, and each bolt is shot by key and pictured in four moments until BallistaRun
 * reports that the attack is over.
 */
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>The hero mans the ballista on the first island and shoots by keys.</summary>
internal sealed class BallistaScenario(Options options) : Scenario(options)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        var home = Services.Get<IBuildingsProvider>().GetBuildingViewById("BuildingBallista")!;
        home.LevelUp();
        Player.Loop.Director.Fly(new CameraFlight(home) { Stay = 3 });
        Player.Wait(3.5f);
        Shot("home");
        Player.Until(() => Player.Loop.Director.IsIdle, "the view to come home");
        // The army is the building at its new level and names no characters. It's set before the
        // level loads.
        Services.Get<IGameDataController>().CurrentGameData.ArmyTransfer = [new ArmyTransferVo { BuildingId = home.BuildingData.Id, Level = home.Level }];
        Scenes.LoadTravelLevel(0);
        Player.Until(() => Scenes.IsTravelLevel, "an island");
        Arrive(Scenes.GetLastLevelName);
        Player.Wait(1.5f);
        Shot("landing");
        var (ballista, run, window) = (Player.Loop.Scene.Find<OcBallista>()!, Services.Get<BallistaRun>(), Services.Get<UiBallistaView>());
        var place = ballista.ActivateTriggerZone.Transform.Position;
        Player.WalkTo(place);
        Player.Wait(1.2f);
        Shot("zone");
        Player.Until(() => run.IsInAttackProcess, "the ballista");
        Player.Wait(1.2f);
        Shot("view");
        Player.HoldKeys(.5f, Key.A);
        Player.Wait(.3f);
        Shot("aim");
        for (int shot = 1; run.IsInAttackProcess; shot++)
        {
            // The end of the attack must end this wait too: after the last bolt the button may not
            // become available again. The test below then leaves without another press.
            Player.Until(() => window.buttonAttack.IsAvailable || !run.IsInAttackProcess, "the next bolt");
            if (!run.IsInAttackProcess)
                break;
            Player.HoldKeys(.05f, Key.Space);
            Player.Wait(.4f);
            Shot($"shot-{shot}");
            Player.Wait(.5f);
            Shot($"flight-{shot}");
            Player.Wait(.25f);
            Shot($"hit-{shot}");
            Player.Wait(.3f);
            Shot($"dust-{shot}");
            // Turns the aim once, after the first bolt, so that the later ones leave with another
            // aim.
            if (shot == 1)
                Player.HoldKeys(.4f, Key.W, Key.D);
        }
        Player.Wait(1.5f);
        Shot("cooldown");
        Player.WalkTo(0, -31);
    }
}
