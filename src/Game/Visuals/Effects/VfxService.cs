using System.Diagnostics.CodeAnalysis;
using Keepshore.Engine.Assets;

namespace Keepshore.Game.Visuals.Effects;

/// <summary>Creates effects by name.</summary>
public interface IVfxService
{
    /// <returns>False if there is no effect with this name.</returns>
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

/// <summary>An effect that can be created by name.</summary>
/// <param name="InitCapacity">Number of copies created in advance.</param>
public sealed record VfxInfo(string Name, Template<VfxView> Template, int InitCapacity)
{
    /// <summary>Asset folder of these effects.</summary>
    public const string Folder = "Game/Vfx";
}

/// <summary>A pooled effect. It returns to the pool when its user disposes it, or after a time.</summary>
public sealed class VfxView : Component, IPoolable<VfxView>, IDisposable
{
    private Action<VfxView>? _release;

    /// <summary>Whether the effect returns by itself. Disposing it does nothing then.</summary>
    public bool AutoKill { get; init; }

    /// <summary>Seconds of game time until the effect returns by itself.</summary>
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

    /// <summary>Returns the effect to the pool. Does nothing if it has returned already.</summary>
    internal void Release()
    {
        if (!IsGone && Object.IsActive)
            _release?.Invoke(this);
    }
}

/// <summary>The part of a character that effects are attached to.</summary>
public sealed class VfxContainerView : Component;

/// <summary>Marks a pooled effect that must survive the object to which it is attached.</summary>
public sealed class FxItem : Component;
