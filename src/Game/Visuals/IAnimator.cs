namespace Keepshore.Game.Visuals;

/// <summary>Plays the clips of an object by their keys.</summary>
public interface IAnimator
{
    /// <returns>False when there is nothing to play; then nobody is called back.</returns>
    bool Play(string key, Action? complete = null);
}
