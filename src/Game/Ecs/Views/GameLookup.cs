namespace Keepshore.Game.Ecs.Views;

/// <summary>The place of a component class in the game's context, -1 when it is not there.</summary>
public static class GameLookup<T>
{
    public static readonly int Index = GameComponentsLookup.GetComponentIndex(typeof(T));
}
