namespace Keepshore.Engine.Entities.Systems;

/// <summary>Once, when the level ends.</summary>
public interface ITearDownSystem : ISystem
{
    void TearDown();
}
