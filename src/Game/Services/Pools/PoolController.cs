using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using Keepshore.Engine.Assets;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Visuals.Effects;

namespace Keepshore.Game.Services.Pools;

/// <summary>
/// Provides copies of templates and pieces of loot. Frequent ones are made at the start of a level and used again. Lifetimes follow game time.
/// </summary>
public sealed class PoolController(
    AssetStore assets, GameConfig gameConfig, ISceneController sceneController, LootAnimationFactory lootAnimationFactory, IServices services, Scene scene,
    Clock clock, Log log) : IInitializable, ITickable
{
    /// <summary>Pool size of templates without a <see cref="PoolItem"/>.</summary>
    private const int DefaultPoolSize = 5;

    private readonly Dictionary<string, ObjectPool<SceneObject>> _poolSceneObjects = [];
    private readonly Dictionary<string, ObjectPool<LootAnimation>> _poolLootAnimations = [];

    /// <summary>Copies with a limited lifetime. Those without a pool are destroyed afterwards.</summary>
    private readonly List<(SceneObject Copy, ObjectPool<SceneObject>? Pool, double End)> _timed = [];

    public void Initialize()
    {
        long start = Stopwatch.GetTimestamp();
        foreach (var item in assets.LoadAll<PoolItem>(PoolItem.Folder))
            CreatePool(item.PoolItemSceneObject, item.Count);
        // Journeys are short, and few pieces of loot fly there.
        if (!sceneController.IsTravelLevel)
        {
            foreach (var currency in gameConfig.CurrencyData.Values.Where(static currency => currency.poolCount > 0))
                CreatePool(currency);
        }
        log.Info($"<color=cyan>[LoadingTimeMonitor]</color> {nameof(PoolController)} time = {Stopwatch.GetElapsedTime(start).TotalSeconds}");
    }

    public void Tick()
    {
        for (int i = _timed.Count - 1; i >= 0; i--)
        {
            var (copy, pool, end) = _timed[i];
            if (clock.Time < end)
                continue;
            _timed[i] = _timed[^1];
            _timed.RemoveAt(_timed.Count - 1);
            End(copy, pool);
        }
    }

    /// <summary>
    /// Returns a pooled copy as a child of the root, at the root's position. Without a root the copy has no parent. It returns to the pool after its
    /// lifetime, unless it was destroyed together with its parent.
    /// </summary>
    [return: NotNullIfNotNull(nameof(template))]
    public SceneObject? SpawnSceneObject(ITemplate? template, SceneObject? root, float lifeTime)
    {
        if (template is null)
            return null;
        var pool = _poolSceneObjects.GetValueOrDefault(template.Name) ?? CreatePool(template, DefaultPoolSize);
        var copy = pool.Spawn();
        if (root is not null)
        {
            copy.SetParent(root, keepWorldPlace: true);
            copy.Transform.Position = root.Transform.Position;
        }
        if (copy.Get<FxItem>() is null)
            copy.Add(new FxItem());
        _timed.Add((copy, pool, clock.Time + lifeTime));
        return copy;
    }

    /// <summary>Shows an effect at a place in the world for the default lifetime.</summary>
    public void ShowEffect(ITemplate? effect, Vector3 place) => SpawnSceneObject(effect, null, gameConfig.vfxDefaultLifeTime)?.Transform.Position = place;

    public void ShowEffect(string name, Vector3 place) => ShowEffect(assets.Load<ITemplate>($"Effects/{name}"), place);

    public LootAnimation SpawnLootAnimation(CurrencyData currency)
        => _poolLootAnimations.GetValueOrDefault(currency.Id)?.Spawn() ?? lootAnimationFactory.Create(currency);

    public void ReleaseLootAnimation(LootAnimation? piece)
    {
        if (piece is null || piece.IsGone)
            return;
        if (_poolLootAnimations.GetValueOrDefault(piece.PoolCurrencyDataId) is not { } pool)
        {
            piece.Object.Destroy();
            return;
        }
        if (!piece.Object.IsActive)
            throw new InvalidOperationException($"{piece.Object.Name} was released already");
        piece.ResetState();
        pool.Release(piece);
    }

    [return: NotNullIfNotNull(nameof(template))]
    public T? Spawn<T>(Template<T>? template, SceneObject? root) where T : class, ISceneItem
        => template is null ? null : services.Copy(template, root);

    /// <summary>Returns a copy that is destroyed after its lifetime.</summary>
    [return: NotNullIfNotNull(nameof(template))]
    public T? Spawn<T>(Template<T>? template, SceneObject? root, float lifeTime) where T : class, ISceneItem
    {
        var copy = Spawn(template, root);
        if (copy is not null)
            _timed.Add((copy.Object, null, clock.Time + lifeTime));
        return copy;
    }

    /// <summary>Always makes a new copy: of the first template with this name, otherwise of the default template, if there is one.</summary>
    public T? GetOrCreateByNameFromArray<T>(string name, SceneObject parent, IEnumerable<Template<T>> templates, Template<T>? defaultTemplate = null)
        where T : class, ISceneItem
        => Spawn(templates.FirstOrDefault(template => template.Name == name) ?? defaultTemplate, parent);

    /// <summary>Detaches the pooled effects below an object that will be destroyed, so that they survive it.</summary>
    public void ClearPoolObjects(SceneObject root)
    {
        foreach (var effect in root.FindAll<FxItem>(alsoInactive: true))
        {
            if (effect.Object != root)
                effect.Object.SetParent(null, keepWorldPlace: true);
        }
    }

    private ObjectPool<SceneObject> CreatePool(ITemplate template, int count)
    {
        var pool = new ObjectPool<SceneObject>(() => scene.Add(template.Make()), count, count);
        _poolSceneObjects.Add(template.Name, pool);
        return pool;
    }

    private void CreatePool(CurrencyData currency)
    {
        _poolLootAnimations.Add(currency.Id, new ObjectPool<LootAnimation>(Create, currency.poolCreateAtStartCount, currency.poolCount * 2));

        LootAnimation Create()
        {
            var piece = lootAnimationFactory.Create(currency);
            piece.PoolCurrencyDataId = currency.Id;
            return piece;
        }
    }

    private void End(SceneObject copy, ObjectPool<SceneObject>? pool)
    {
        if (pool is null)
            copy.Destroy();
        else if (copy.IsGone)
            log.Error($"[{nameof(PoolController)}] actionOnRelease error: {copy.Name} was destroyed together with its parent");
        else
            pool.Release(copy);
    }
}

/// <summary>Copies of a template that each level makes in advance.</summary>
public sealed record PoolItem(ITemplate PoolItemSceneObject, int Count)
{
    /// <summary>Folder in the asset store.</summary>
    public const string Folder = "Game/PoolItems";
}
