namespace Keepshore.Engine.Entities.Systems;

/// <summary>In every step.</summary>
public interface IUpdateSystem : ISystem
{
    void Update();
}
