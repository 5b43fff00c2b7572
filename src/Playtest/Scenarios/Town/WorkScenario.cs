/*
 * Walks the hero to a pine, photographs one stroke and its result, then drops grain and leads him
 * over it. The pictures depend on fixed pauses, so a change in the length of the felling animation
 * shifts what each of them shows.
 */
using System.Numerics;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Playtest.Scenarios.Town;

/// <summary>Shows the hero felling his first trees and picking up grain.</summary>
internal sealed class WorkScenario : Scenario
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        var grove = new Vector3(-13, 0, -6);
        var pine = Player.Loop.Scene.FindAll<CollectedResource>().MinBy(tree => Vector3.Distance(tree.Transform.Position, grove))!.Transform.Position;
        Player.WalkTo(pine.X + .9f, pine.Z - .9f, near: .25f);
        Shot("there");
        foreach (string moment in (ReadOnlySpan<string>)["drawn", "lifted", "blow", "after", "again", "further"])
        {
            // Six pictures follow at steps of .15 seconds, so the last is due about .9 seconds
            // after the hero's arrival.
            Player.Wait(.15f);
            Shot(moment);
        }
        Player.Wait(1.9f);
        Shot("felled");
        Player.Wait(.3f);
        Shot("next");
        Player.WalkTo(-12, -6);
        Shot("off");
        var purse = Services.Get<ICurrencyController>();
        purse.DropLootInGround(purse.MakeAmount("Grain", 12), new Vector3(0, 0, -14), shouldStack: true, maxInDrop: 12, null, 1);
        Player.WalkTo(0, -12);
        // The grain lies at z -14, so the way from -12 to -16 and back to -11 crosses it twice.
        Player.WalkTo(0, -16);
        Player.WalkTo(0, -11);
        Player.Wait(.5f);
        Shot("grain");
        Player.WalkTo(3, -14);
        Shot("grain-side");
    }
}
