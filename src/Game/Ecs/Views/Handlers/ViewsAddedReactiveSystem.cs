using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Ecs.Views.Handlers;

/// <summary>Creates a handler for each view of a new entity.</summary>
public sealed class ViewsAddedReactiveSystem : ReactiveSystem<GameEntity>
{
    private readonly Dictionary<Type, IEntityViewHandlerFactory> _factories = [];
    private readonly Log _log;

    public ViewsAddedReactiveSystem(GameContext context, IReadOnlyList<IEntityViewHandlerFactory> factories, Log log) : base(context)
    {
        _log = log;
        foreach (var factory in factories)
        {
            if (!_factories.TryAdd(factory.ViewType, factory))
                log.Error($"[{nameof(ViewsAddedReactiveSystem)}] Cannot add factory for type: {factory.ViewType}");
        }
    }

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.Collect(GameMatcher.UiViews.Added);

    protected override bool Filter(GameEntity entity) => entity.HasUiViews && !entity.IsDestroyed;

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            // A handler may add more views to this list. They get no handler.
            var views = entity.UiViews.Value;
            for (int i = 0, count = views.Count; i < count; i++)
            {
                if (_factories.TryGetValue(views[i].GetType(), out var factory))
                    factory.Create().Initialize(entity, views[i]);
                else
                    _log.Error($"[{nameof(ViewsAddedReactiveSystem)}] No view factory: {views[i].GetType().Name}");
            }
        }
    }
}

/// <summary>The views that belong to the entity, in the world or on the screen.</summary>
[Game(60)]
public sealed class UiViewsComponent : IEntityComponent
{
    public List<UiView> Value = [];
}
