using Keepshore.Engine.Composition;

namespace Keepshore.Game.Ecs.Views;

/// <summary>Gives an object that is neither building nor character an entity of its own, for the role components that it bears.</summary>
public sealed class ObjectComponentInjector : EntityView
{
    public void Construct(GameContext context, IServices services)
    {
        // Whatever injects the objects around it may come by first.
        if (!IsLinked && Object.Get<IObjectComponent>() is not null)
            Link(context.CreateEntity(), services);
    }
}
