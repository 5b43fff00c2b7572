using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Inventory.Finds;

/// <summary>Opens a chest when the player has received its contents, and removes it a moment later.</summary>
/// <param name="closed">The look of the full chest, with everything that belongs only to it.</param>
/// <param name="effect">Effect over the open chest.</param>
public sealed class ChestLid(SceneObject closed, SceneObject open, ITemplate effect) : Component
{
    private const float OpenTime = 1.5f;

    private PoolController _pool = null!;
    private SignalBus _signals = null!;
    private GameConfig _config = null!;
    private IGameDataController _data = null!;

    public void Construct(PoolController pool, SignalBus signals, GameConfig config, IGameDataController data)
        => (_pool, _signals, _config, _data) = (pool, signals, config, data);

    protected override void OnCreated() => Object.Require<CollectableObject>().onEntityDestroyEvents += Open;

    private void Open()
    {
        // The end of a level destroys the entities of closed chests too.
        if (!_data.CurrentGameData.LevelVo.DestroyedWoGuids.Contains(Object.Require<MapGuid>().Guid))
            return;
        closed.IsActive = false;
        open.IsActive = true;
        _pool.ShowEffect(effect, Transform.Position);
        _signals.Fire(new SignalPlaySoundFx(_config.GetSoundData().soundUnlockFeature, Transform.Position));
        Object.Require<CollectableObject>().DestroyAfterDelay(OpenTime);
    }
}
