namespace Keepshore.Engine.Entities.Systems;

/// <summary>Once, before the first update.</summary>
public interface IInitializeSystem : ISystem
{
    void Initialize();
}
