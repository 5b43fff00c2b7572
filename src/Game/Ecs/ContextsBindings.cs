using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Commands;

namespace Keepshore.Game.Ecs;

/// <summary>Binds contexts, event systems and cleanup in a level's container.</summary>
public static class ContextsBindings
{
    /// <summary>Binds each context for the systems. Only the bootstrap gets all of them.</summary>
    public static void BindContexts(this Bindings bind, Contexts contexts)
    {
        bind.Instance<Context<AttributeEntity>>(contexts.Attribute);
        bind.Instance<Context<BuffEntity>>(contexts.Buff);
        bind.Instance<Context<GameEntity>>(contexts.Game);
        bind.Instance<Context<OfferEntity>>(contexts.Offer);
        bind.Instance(contexts).OnlyFor<MainBootstrap>();
    }

    /// <summary>
    /// Binds the systems that run last in their phase: some notify listeners after all updates, the others destroy entities at the end of the step.
    /// </summary>
    public static void BindEventsAndCleanup(this Bindings bind)
    {
        bind.Single<GameEventSystems>();
        bind.Single<BuffEventSystems>();
        bind.Single<OfferEventSystems>();
        bind.Single<GameCleanupSystems>();
        bind.Single<OfferCleanupSystems>();
        bind.Single<BuffCleanupSystems>();
        bind.Single<AttributeCleanupSystems>();
    }
}

/// <summary>The command buffer of a level.</summary>
public sealed class GameCommandBuffer : CommandBuffer;
