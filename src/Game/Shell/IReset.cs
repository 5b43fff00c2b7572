namespace Keepshore.Game.Shell;

/// <summary>Begins anew when the player's progress is thrown away.</summary>
public interface IReset
{
    void Reset();
}
