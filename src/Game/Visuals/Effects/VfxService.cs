using System.Diagnostics.CodeAnalysis;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Shell.Pools;

namespace Keepshore.Game.Visuals.Effects;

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
