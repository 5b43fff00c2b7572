using Keepshore.Engine.Composition;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Commands;

namespace Keepshore.Game.Ecs;

/// <summary>What the world of entities adds to a level's container, before and after the level's own systems.</summary>
public static class ContextsBindings
{
    /// <summary>A system asks for its context; only the bootstrap sees all of them.</summary>
    public static void BindContexts(this Bindings bind, Contexts contexts)
    {
        bind.Instance<Context<AttributeEntity>>(contexts.Attribute);
        bind.Instance<Context<BuffEntity>>(contexts.Buff);
        bind.Instance<Context<GameEntity>>(contexts.Game);
        bind.Instance<Context<OfferEntity>>(contexts.Offer);
        bind.Instance(contexts).OnlyFor<MainBootstrap>();
    }

    /// <summary>Listeners hear what all systems did, and only then do entities go.</summary>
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

/// <summary>The one command buffer of a level.</summary>
public sealed class GameCommandBuffer : CommandBuffer;
