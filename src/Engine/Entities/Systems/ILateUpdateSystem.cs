namespace Keepshore.Engine.Entities.Systems;

/// <summary>In every step, after all updates.</summary>
public interface ILateUpdateSystem : ISystem
{
    void LateUpdate();
}
