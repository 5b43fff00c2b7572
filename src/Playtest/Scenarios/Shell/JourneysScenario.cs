using Keepshore.Engine.Objects;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Shell;

/// <summary>Checks that memory, objects and textures don't grow over ten journeys.</summary>
internal sealed class JourneysScenario() : Scenario(PreparedGame.SecondChapter)
{
    private const int Journeys = 10;
    private const long MaxGrowthInBytes = 1_000_000;

    /// <summary>Time after which the renderer has released everything that is no longer visible, in seconds, at 30 frames per second or more.</summary>
    private const float ReleaseDelay = 42;

    /// <summary>The renderer counts drawn frames until it releases something.</summary>
    public override bool NeedsEveryFrame => true;

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        // The first two journeys fill the caches.
        GoAndReturn();
        GoAndReturn();
        var before = Count();
        for (int i = 0; i < Journeys; i++)
            GoAndReturn();
        var after = Count();
        Console.WriteLine($"Before {before}\nAfter  {after}");
        if (Grew(before.Components, after.Components) || Grew(before.Tweens, after.Tweens) || Grew(before.Textures, after.Textures)
            || after.Bytes > before.Bytes + MaxGrowthInBytes)
            throw new ScriptException("The journeys leak memory or objects");
    }

    /// <summary>Returns whether a count has grown with each journey. Smaller differences are people who come and go.</summary>
    private static bool Grew(int before, int after) => after >= before + Journeys;

    private void GoAndReturn()
    {
        GoAbroad();
        Scenes.LoadGameLevel();
        Arrive(SceneNames.Home);
        // This window has a live picture, whose texture is never freed. A new one after each journey would be a leak.
        var window = Services.Get<UiCharacterUpgradeViewPresenter>();
        window.Open();
        Player.Wait(3);
        Close(window.View);
    }

    private (int Components, int Tweens, int Textures, long Bytes) Count()
    {
        Player.Wait(ReleaseDelay);
        var loop = Player.Loop;
        return (loop.Scene.FindAll<Component>(alsoInactive: true).Count, loop.Tweens.RunningCount, TextureCount, GC.GetTotalMemory(forceFullCollection: true));
    }
}
