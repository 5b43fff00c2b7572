using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Inventory.Finds;

/// <summary>Drops loot at the positions of destroyed objects. Runs after the updates of all systems, any of which may destroy an object.</summary>
public sealed class DropItemOnDestroySystem(GameContext context, ICurrencyController currencies, Random random) : CleanupReactiveSystem<GameEntity>(context)
{
    private readonly GameContext _context = context;

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.Collect(GameMatcher.Destroyed.Added);

    protected override bool Filter(GameEntity entity) => entity.HasDropItemOnDestroy && entity.HasPosition() && entity.IsDestroyed;

    protected override void Execute(List<GameEntity> entities)
    {
        var hero = _context.PlayerEntity?.CharacterView.Value;
        foreach (var entity in entities)
        {
            var values = entity.DropItemOnDestroy.Values;
            foreach (var amount in values.currencies)
            {
                var position = entity.GetPosition() + values.spawnOffset + Scatter(values.randomRadius);
                // The find never returns, so the player gets later what he leaves there. Goods for his back have to be carried away.
                if (entity.HasSaveDestroyedMapGuid && amount.Currency is { shouldPlayerStack: false })
                    currencies.DropPaidLoot(amount, position, Math.Max(1, values.maxInDrop), curveMult: 1);
                else
                    Drop(amount, position, values.maxInDrop, hero);
            }
        }
    }

    private Vector3 Scatter(float radius)
    {
        float x = random.NextSingle() * radius;
        return new Vector3(x, 0, random.NextSingle() * radius);
    }

    private void Drop(CurrencyAmount amount, Vector3 position, int maxInDrop, CharacterView? hero)
    {
        bool shouldStack = amount.Currency is { shouldPlayerStack: true };
        if (maxInDrop > 0)
        {
            currencies.DropLootInGround(amount, position, shouldStack, maxInDrop, hero, curveMult: 1);
            return;
        }
        var loot = currencies.DropOnTheGround(amount, position, shouldStack, curveMult: 1);
        if (shouldStack)
            loot.ownerCharacterView = hero;
    }
}

[Game(63)]
public sealed class DropItemOnDestroyComponent : EpComponent<DropItemOnDestroyValues>
{
    public override string ToString() => "DropCurrencyOnDestroyComponent";
}

/// <summary>The loot of a destroyed object.</summary>
public sealed class DropItemOnDestroyValues
{
    public CurrencyAmount[] currencies = [];

    /// <summary>Maximum number of pieces per currency; 0 drops each amount as one piece.</summary>
    public int maxInDrop;
    public Vector3 spawnOffset;

    /// <summary>Maximum random offset along x and along z, in metres.</summary>
    public float randomRadius = .3f;
}

/// <summary>Drops loot when the building is destroyed.</summary>
public sealed class OcDropCurrencyOnDestroy : ObjectComponent<DropItemOnDestroyComponent>;
