using Keepshore.Content.Windows.Kit;

namespace Keepshore.Scenarios.Ui;

/// <summary>Everything that windows are made of, on one page.</summary>
internal sealed class KitScenario(Options options) : Scenario(options)
{
    public override void Play()
    {
        Player.Loop.Scene.Add(KitPage.Make(), lasting: true);
        Player.Wait(.5f);
        Shot("kit");
    }
}
