namespace Keepshore.Game.Ecs.Views.Handlers;

/// <summary>Base of handlers for entities of the game's context.</summary>
public abstract class AGameEntityViewHandler<TView> : AEntityViewHandler<GameEntity, TView> where TView : class;
