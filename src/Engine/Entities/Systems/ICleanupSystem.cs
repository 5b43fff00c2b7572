namespace Keepshore.Engine.Entities.Systems;

/// <summary>At the end of every step.</summary>
public interface ICleanupSystem : ISystem
{
    void Cleanup();
}
