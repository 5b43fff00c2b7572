using Keepshore.Desktop.Windows;
using Keepshore.Engine.Scripts;

namespace Keepshore.Scenarios;

/// <summary>A script that plays in the real window. It reached its end when no call has thrown and nothing was logged as an exception.</summary>
/// <param name="player">Does what a person would do.</param>
/// <param name="shots">Takes a picture of each moment that matters.</param>
internal abstract class Scenario(ScriptedPlayer player, Shots shots)
{
    protected ScriptedPlayer Player => player;

    public abstract void Play();

    /// <summary>A picture of what stands on the screen now.</summary>
    protected void Shot(string name)
    {
        shots.Take(name);
        player.Wait(0.01f);
    }
}
