namespace Keepshore.Engine.Loop;

/// <summary>The services of the running containers, as the loop sees them.</summary>
public interface IStepped
{
    /// <summary>Between two steps, the only moment when a level may go and another come.</summary>
    void ChangeLevel();

    void FixedTick();

    void Tick();

    void LateTick();
}
