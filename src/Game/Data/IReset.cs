namespace Keepshore.Game.Data;

/// <summary>Resets a service when the player's progress is deleted.</summary>
public interface IReset
{
    void Reset();
}
