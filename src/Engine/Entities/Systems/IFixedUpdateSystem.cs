namespace Keepshore.Engine.Entities.Systems;

/// <summary>In every step, before anything else moves.</summary>
public interface IFixedUpdateSystem : ISystem
{
    void FixedUpdate();
}
