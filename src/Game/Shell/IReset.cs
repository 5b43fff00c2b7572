namespace Keepshore.Game.Shell;

/// <summary>Resets a service when the player's progress is deleted.</summary>
public interface IReset
{
    void Reset();
}
