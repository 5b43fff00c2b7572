using Keepshore.Engine.Composition;

namespace Keepshore.Game.Ecs;

/// <summary>Drives the world of entities.</summary>
public interface IBootstrap : IInitializable, IDisposable
{
    /// <summary>While paused nothing runs; changes made meanwhile are worked on together afterwards.</summary>
    void Pause(bool paused);

    /// <summary>Begins anew with empty contexts.</summary>
    void Reset();
}
