using Keepshore.Desktop.Windows;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Scenarios;

/// <summary>A script that plays in the real window. It reached its end when no call has thrown and nothing was logged as an exception.</summary>
internal abstract class Scenario(ScriptedPlayer player, Application application, Shots shots)
{
    /// <summary>Does what a person would do.</summary>
    protected ScriptedPlayer Player => player;

    protected IServices Services => application.Services;

    protected ISceneController Scenes => Services.Get<ISceneController>();

    public abstract void Play();

    /// <summary>A picture of what stands on the screen now.</summary>
    protected void Shot(string name)
    {
        shots.Take(name);
        player.Wait(.01f);
    }

    /// <summary>Until a scene is on the screen and the player may act.</summary>
    protected void Arrive(string scene)
        => player.Until(() => Scenes.GetLastLevelName == scene && !Services.Get<UiLoadingView>().IsLive && player.Loop.Input.HasStick, $"play in {scene}");
}
