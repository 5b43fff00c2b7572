namespace Keepshore.Game.Ecs.Views;

/// <summary>Creates an entity for an object with role components that is neither a building nor a character.</summary>
public sealed class ObjectComponentInjector : EntityView
{
    public void Construct(GameContext context, IServices services)
    {
        if (Object.Get<IObjectComponent>() is not null)
            Link(context.CreateEntity(), services);
    }
}
