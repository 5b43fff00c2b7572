using System.Diagnostics.CodeAnalysis;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Shell.Pools;

namespace Keepshore.Game.Visuals.Effects;

/// <summary>Gives out effects by their names.</summary>
public interface IVfxService
{
    /// <returns>False when there is no effect of this name.</returns>
    bool CreateVfx(string name, [NotNullWhen(true)] out VfxView? instance);
}

/// <inheritdoc cref="IVfxService"/>
public sealed class VfxService(AssetStore assets, IServices services, TweenSystem tweens, Log log) : IVfxService, IInitializable
{
    private readonly Dictionary<string, ObjectPool<VfxView>> _fxItems = [];

    public void Initialize()
    {
        foreach (var info in assets.LoadAll<VfxInfo>(VfxInfo.Folder))
        {
            if (_fxItems.ContainsKey(info.Name))
                log.Error($"[{nameof(VfxService)}] VFX effect name duplicated: {info.Name}");
            else
                _fxItems.Add(info.Name, new ObjectPool<VfxView>(() => services.Copy(info.Template), info.InitCapacity));
        }
    }

    public bool CreateVfx(string name, [NotNullWhen(true)] out VfxView? instance)
    {
        instance = null;
        if (!_fxItems.TryGetValue(name, out var pool))
        {
            log.Error($"[{nameof(VfxService)}] Not found VFX name: {name}");
            return false;
        }
        instance = pool.Spawn();
        if (instance.AutoKill)
            tweens.GameDelay(instance.KillDelay, instance.Release);
        return true;
    }
}

/// <summary>An effect that is asked for by its name.</summary>
/// <param name="InitCapacity">Copies that a level keeps ready.</param>
public sealed record VfxInfo(string Name, Template<VfxView> Template, int InitCapacity)
{
    /// <summary>Where the assets keep them.</summary>
    public const string Folder = "Game/Vfx";
}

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

/// <summary>Where effects hang on a character.</summary>
public sealed class VfxContainerView : Component;

/// <summary>Marks an effect that belongs to a pool and outlives whoever bears it.</summary>
public sealed class FxItem : Component;
