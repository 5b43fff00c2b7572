namespace Keepshore.Game.Ecs;

/// <summary>A service that begins anew together with the world of entities.</summary>
public interface IResetable
{
    void Reset();
}
