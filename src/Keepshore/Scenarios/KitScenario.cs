/*
 * Adds the page that KitPage makes to the scene and takes one picture after half a second, without
 * arriving in a level first.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Scripts;

namespace Keepshore.Scenarios;

/// <summary>Everything that windows are made of, on one page.</summary>
internal sealed class KitScenario(ScriptedPlayer player, Application application, Shots shots) : Scenario(player, application, shots)
{
    public override void Play()
    {
        Player.Loop.Scene.Add(KitPage.Make(), lasting: true);
        Player.Wait(.5f);
        Shot("kit");
    }
}
