/*
 * Advances production in each update: an entity that passes CanProduce gathers time, and when this
 * reaches the interval of its level or recipe, Produce books a run. For each run, MakeOne uses up
 * the inputs and puts the product on the pile. The gathered time lives in the entity's component,
 * while HasProduceProcess in its role marks a run whose start was announced. RecipeDesk also calls
 * Produce, to complete several runs when time is skipped.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Goods.Production;

/// <summary>Lets buildings produce goods over time, which land on their piles.</summary>
public interface IProductionCurrencyExecuteSystem
{
    /// <summary>
    /// Emits in the first update of a run, but not when a paused run goes on.
    /// </summary>
    Observable<GameEntity> OnProduceStart { get; }

    /// <summary>Emits after one or more runs, once their inputs and products are booked.</summary>
    Observable<GameEntity> OnProduceComplete { get; }

    /// <param name="checkResourceConverter">Whether missing inputs prevent production.</param>
    bool CanProduce(GameEntity entity, bool checkResourceConverter = true);

    /// <summary>Returns the duration of one run in seconds, or 0 when there is nothing to produce.</summary>
    float GetProduceInterval(GameEntity entity);

    /// <summary>Returns the completed part of a run, from 0 to 1.</summary>
    float GetProgress(GameEntity entity);

    /// <summary>Completes this number of runs at once.</summary>
    void Produce(GameEntity entity, long count);
}

/// <inheritdoc cref="IProductionCurrencyExecuteSystem"/>
public sealed class ProductionCurrencyExecuteSystem(GameContext context, Clock clock) : IProductionCurrencyExecuteSystem, IUpdateSystem
{
    private readonly Subject<GameEntity> _onProduceStart = new();
    private readonly Subject<GameEntity> _onProduceComplete = new();
    private readonly Group<GameEntity> _producers = context.GetGroup(
        Matcher<GameEntity>.AllOf(GameMatcher.BuildingView, GameMatcher.ProductionCurrency, GameMatcher.BuildingCollectionZone)
            .AndNoneOf(GameMatcher.Destroyed));

    public Observable<GameEntity> OnProduceStart => _onProduceStart;
    public Observable<GameEntity> OnProduceComplete => _onProduceComplete;

    public void Update()
    {
        foreach (var entity in _producers)
        {
            // A building that can't produce now keeps its progress.
            if (!CanProduce(entity))
                continue;
            var run = entity.ProductionCurrency;
            if (!run.Data.HasProduceProcess)
            {
                run.Data.HasProduceProcess = true;
                _onProduceStart.OnNext(entity);
            }
            run.AccumulatedTime += clock.Delta;
            if (run.AccumulatedTime < GetProduceInterval(entity))
                continue;
            // Reset before Produce, because completing a recipe's run triggers a save that copies
            // this time. With the full interval still in it, a reloaded building would finish
            // another run at once.
            run.AccumulatedTime = 0;
            Produce(entity, 1);
        }
    }

    public bool CanProduce(GameEntity entity, bool checkResourceConverter = true)
    {
        var building = entity.Building;
        return building is { Level: > 0, HasUpgradeProcess: false }
            && entity.ProductionCurrency.Data.ProduceValue(building.Level) is not null
            && !entity.BuildingCollectionZone.Data.Stock.IsFull
            && (!checkResourceConverter || !entity.HasResourceConverter || entity.ResourceConverter.Data.HasInputs);
    }

    public float GetProduceInterval(GameEntity entity) => entity.ProductionCurrency.Data.ProduceInterval(entity.Building.Level);

    /// <summary>
    /// 3 seconds of a 12-second run give 0.25. An interval of 0 gives 0 instead of a division by
    /// zero, and the cap holds when the gathered time exceeds the interval.
    /// </summary>
    public float GetProgress(GameEntity entity)
        => GetProduceInterval(entity) is > 0 and var interval ? Math.Min(1, entity.ProductionCurrency.AccumulatedTime / interval) : 0;

    /// <summary>
    /// Checks neither room nor inputs and leaves AccumulatedTime alone, so both are up to the
    /// caller. A count of 3 emits OnProduceComplete once; a count of 0 changes nothing.
    /// </summary>
    public void Produce(GameEntity entity, long count)
    {
        if (count <= 0)
            return;
        for (long i = 0; i < count; i++)
            MakeOne(entity);
        entity.ProductionCurrency.Data.HasProduceProcess = false;
        _onProduceComplete.OnNext(entity);
    }

    private static void MakeOne(GameEntity entity)
    {
        var (production, building) = (entity.ProductionCurrency.Data, entity.Building);
        var made = entity.HasResourceRecipes ? entity.ResourceRecipes.Data.CompleteRun() : production.ProduceValue(building.Level);
        // A recipe that has ended gives null, so with 2 runs left and a count of 3, the third pass
        // uses no inputs.
        if (made is null)
            return;
        if (entity.HasResourceConverter)
            entity.ResourceConverter.Data.UseInputs();
        var from = production.SpawnPointProduct?.Transform.Position ?? building.Transform.Position + Vector3.UnitY;
        // Runs share one product object from the recipe or level data, so the pile gets a copy.
        entity.BuildingCollectionZone.Data.StockZone.Put(made.Copy(), from);
    }
}
