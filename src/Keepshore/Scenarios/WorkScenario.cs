/*
 * Walks the player to one spot in the home scene and takes named pictures there after fixed waits,
 * with no input in between.
 */
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>The hero at his first trees.</summary>
internal sealed class WorkScenario(ScriptedPlayer player, Application application, Shots shots) : Scenario(player, application, shots)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        Player.WalkTo(-17.2f, -5, near: .25f);
        Shot("there");
        // The waits add up: "after" comes .6 seconds of waiting after "there".
        foreach (string moment in (ReadOnlySpan<string>)["drawn", "lifted", "blow", "after"])
        {
            Player.Wait(.15f);
            Shot(moment);
        }
        // Counts from "after", so changing the loop's waits shifts this picture too.
        Player.Wait(1.9f);
        Shot("felled");
        Player.Wait(.3f);
        Shot("next");
        Player.WalkTo(-12, -6);
        Shot("off");
    }
}
