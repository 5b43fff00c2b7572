/*
 * Walks the hero over the home island, first by holding a key and then to given places, with
 * pictures on the way. The key comes first and is checked against the position from before, so a
 * hero that doesn't react fails the script early.
 */
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Input;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>A stroll over the home island.</summary>
internal sealed class WalkScenario(Options options) : Scenario(options)
{
    public override void Play()
    {
        Arrive(SceneNames.Home);
        Player.Wait(1);
        Shot("arrival");
        float start = Player.Hero.Transform.Position.X;
        Player.HoldKeys(.5f, Key.D);
        Player.Until(() => Player.Hero.Transform.Position.X > start + 1, "a step to the right");
        Player.WalkTo(6, -14);
        Shot("tent");
        Player.WalkTo(0, -1.5f);
        Player.Wait(1.2f);
        Shot("castle");
    }
}
