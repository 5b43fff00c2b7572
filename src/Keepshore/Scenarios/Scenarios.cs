/*
 * Holds scripts as iterators that hand out conditions instead of blocking. Whoever plays one, such
 * as ScenarioPart, asks the latest condition once in each frame and advances the script only when
 * it holds. The code between two yields therefore runs within a single frame, and a picture of a
 * later moment needs a yield before it. Find picks the script, and the helpers build the
 * conditions from the scene, the loading view and the clock.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Game.Data;
using Keepshore.Game.Debug;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>The scripts that can be played in the window, by name. Each waits until what it yields holds.</summary>
internal sealed class Scenarios(Application application, GameLoop loop, Action<string> shoot)
{
    private readonly Hands _hands = new(loop);

    /// <summary>
    /// Calling an iterator method runs none of its body, so nothing happens before the first
    /// MoveNext. An unknown name gives null.
    /// </summary>
    public IEnumerator<Func<bool>>? Find(string name) => name switch
    {
        "start" => Start(),
        "travel" => Travel(),
        _ => null,
    };

    private IEnumerator<Func<bool>> Start()
    {
        shoot("first");
        yield return () => Scene == SceneNames.Start;
        shoot("loading");
        yield return IsPlayed(SceneNames.Home);
        yield return After(1);
        shoot("home");
        Console.WriteLine($"Start {application.Services.Get<IGameDataController>().CurrentGameData.LaunchCount}");
        // The walk is asked for again in each frame until WalkTo returns true.
        yield return () => _hands.WalkTo(new(-12, 0, -3));
        yield return After(2.5f);
        shoot("walked");
        yield return After(.1f);
    }

    private IEnumerator<Func<bool>> Travel()
    {
        yield return IsPlayed(SceneNames.Home);
        yield return After(1);
        foreach (string goal in (string[])["island", SceneNames.Home])
        {
            var scenes = application.Services.Get<ISceneController>();
            if (goal == SceneNames.Home)
                scenes.LoadGameLevel();
            else
                scenes.LoadTravelLevel(0);
            yield return After(.5f);
            shoot($"to-{goal}-closing");
            yield return After(.5f);
            shoot($"to-{goal}-closed");
            yield return () => Scene.Contains(goal);
            // Scene is read here, after the line above has held, so the condition gets the full
            // name of the scene and not just the part in goal.
            yield return IsPlayed(Scene);
            yield return After(.2f);
            shoot($"to-{goal}-opening");
            yield return After(2);
            shoot($"to-{goal}-there");
            yield return After(.1f);
        }
    }

    private string Scene => application.Services.Get<ISceneController>().GetLastLevelName;

    private Func<bool> IsPlayed(string scene)
        => () => Scene == scene && !application.Services.Get<UiLoadingView>().IsLive && loop.Input.HasStick;

    /// <summary>
    /// The end is fixed when the script reaches the yield, not when the script is created, so each
    /// pause counts from its own step.
    /// </summary>
    private Func<bool> After(float seconds)
    {
        double end = loop.Clock.Realtime + seconds;
        return () => loop.Clock.Realtime >= end;
    }
}
