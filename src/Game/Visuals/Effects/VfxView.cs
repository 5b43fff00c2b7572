using Keepshore.Engine.Objects;
using Keepshore.Game.Shell.Pools;

namespace Keepshore.Game.Visuals.Effects;

/// <summary>A pooled effect. Whoever asked for it gives it back by disposing it, or it goes back by itself after its time.</summary>
public sealed class VfxView : Component, IPoolable<VfxView>, IDisposable
{
    private Action<VfxView>? _release;

    public bool AutoKill { get; init; }

    /// <summary>Seconds of game time until it goes back by itself.</summary>
    public float KillDelay { get; init; }

    void IPoolable<VfxView>.SetRelease(Action<VfxView> release) => _release = release;

    void IPoolable<VfxView>.Reset()
    {
    }

    public void Dispose()
    {
        if (!AutoKill)
            Release();
    }

    /// <summary>Harmless when it went back already.</summary>
    internal void Release()
    {
        if (!IsGone && Object.IsActive)
            _release?.Invoke(this);
    }
}
