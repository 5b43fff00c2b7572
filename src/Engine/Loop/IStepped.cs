namespace Keepshore.Engine.Loop;

/// <summary>The services of the running containers, as the loop sees them.</summary>
public interface IStepped
{
    void FixedTick();

    void Tick();

    void LateTick();
}
