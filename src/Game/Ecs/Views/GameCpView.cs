namespace Keepshore.Game.Ecs.Views;

/// <summary>Base of views that follow a component of the game's context.</summary>
public abstract class GameCpView<TComponent, TValue> : CpView<GameEntity, TComponent, TValue>
    where TComponent : EpComponent<TValue> where TValue : class
{
    protected override int ComponentIndex => GameLookup<TComponent>.Index;
}
