/*
 * Advances production in buildings that have a collection pile. Each update adds the step's time
 * to the buildings that can work; when the gathered time reaches the interval, Produce makes one
 * run, uses up its inputs and puts the goods on the pile. RecipeDesk also calls Produce directly
 * to skip time, and MachineView reads CanProduce and GetProgress for its sign. Progress lives in
 * the entity's ProductionCurrency component, so this system keeps no state per building.
 */
using System.Numerics;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Engine.Loop;
using Keepshore.Game.Ecs;
using R3;

namespace Keepshore.Game.Economy.Production;

/// <summary>Lets buildings make goods as time goes by, and lay them on their piles.</summary>
public interface IProductionCurrencyExecuteSystem
{
    /// <summary>
    /// Sent in the first step that a run gets time; a run that pauses and resumes does not send it
    /// again.
    /// </summary>
    Observable<GameEntity> OnProduceStart { get; }

    /// <summary>Something was made, and what it needed is used up.</summary>
    Observable<GameEntity> OnProduceComplete { get; }

    /// <param name="checkResourceConverter">Only when there is enough to work on.</param>
    bool CanProduce(GameEntity entity, bool checkResourceConverter = true);

    /// <summary>Seconds of one run; 0 when there is nothing to make.</summary>
    float GetProduceInterval(GameEntity entity);

    /// <summary>The part of a run that is done.</summary>
    float GetProgress(GameEntity entity);

    /// <summary>Makes so many runs at once.</summary>
    void Produce(GameEntity entity, long count);
}

/// <inheritdoc cref="IProductionCurrencyExecuteSystem"/>
public sealed class ProductionCurrencyExecuteSystem(GameContext context, Clock clock) : IProductionCurrencyExecuteSystem, IUpdateSystem
{
    private readonly Subject<GameEntity> _onProduceStart = new();
    private readonly Subject<GameEntity> _onProduceComplete = new();
    private readonly Group<GameEntity> _producers = context.GetGroup(
        Matcher<GameEntity>.AllOf(GameMatcher.BuildingView, GameMatcher.ProductionCurrency, GameMatcher.BuildingCollectionZone).AndNoneOf(GameMatcher.Destroyed));

    public Observable<GameEntity> OnProduceStart => _onProduceStart;

    public Observable<GameEntity> OnProduceComplete => _onProduceComplete;

    public void Update()
    {
        foreach (var entity in _producers)
        {
            // Whoever has to wait goes on where he stopped.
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
            // Time beyond the interval is dropped: at 2.1 of 2 seconds, the next run starts from
            // 0. Produce leaves this counter alone, since RecipeDesk sets its own remainder after
            // calling it.
            run.AccumulatedTime = 0;
            Produce(entity, 1);
        }
    }

    public bool CanProduce(GameEntity entity, bool checkResourceConverter = true)
    {
        var building = entity.BuildingView.BuildingView;
        return building is { Level: > 0, HasUpgradeProcess: false }
            && entity.ProductionCurrency.Data.ProduceValue(building.Level) is not null
            && !entity.BuildingCollectionZone.Data.Stock.IsFull
            && (!checkResourceConverter || !entity.HasResourceConverter || entity.ResourceConverter.Data.HasInputs);
    }

    public float GetProduceInterval(GameEntity entity) => entity.ProductionCurrency.Data.ProduceInterval(entity.BuildingView.BuildingView.Level);

    /// <summary>
    /// An interval of 0 means nothing to make and gives 0 instead of a division by zero; 3 of 12
    /// seconds gives 0.25.
    /// </summary>
    public float GetProgress(GameEntity entity) => GetProduceInterval(entity) is > 0 and var interval ? Math.Min(1, entity.ProductionCurrency.AccumulatedTime / interval) : 0;

    /// <summary>
    /// Does not ask CanProduce, so the caller limits the count, as RecipeDesk does by RunsLeft.
    /// Five runs send one completion, and a count of 0 sends none.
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
        var (production, building) = (entity.ProductionCurrency.Data, entity.BuildingView.BuildingView);
        // CompleteRun clears the recipe after its last run, when ProduceValue would give null, so
        // the product is taken from its answer.
        var made = entity.HasResourceRecipes ? entity.ResourceRecipes.Data.CompleteRun() : production.ProduceValue(building.Level);
        if (made is null)
            return;
        if (entity.HasResourceConverter)
            entity.ResourceConverter.Data.UseInputs();
        var from = production.SpawnPointProduct?.Transform.Position ?? building.Transform.Position + Vector3.UnitY;
        entity.BuildingCollectionZone.Data.StockZone.Put(made.Copy(), from);
    }
}
