namespace Keepshore.Engine.Entities.Systems;

/// <summary>Works on the entities that changed since its own last turn.</summary>
public interface IReactiveSystem : ISystem
{
    /// <summary>Gathers changes from now on.</summary>
    void Activate();

    void Deactivate();

    /// <summary>Forgets what was gathered.</summary>
    void Clear();
}
