namespace Keepshore.Engine.Entities.Attributes;

/// <summary>
/// Base of the attributes that assign components to a context. For a <c>GameAttribute</c>, the classes <c>GameContext</c>, <c>GameEntity</c> and
/// <c>GameMatcher</c> are generated.
/// </summary>
/// <param name="index">The component's index in the context.</param>
/// <param name="listeners">The indices of its events' listeners, in the order of the events.</param>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public abstract class ContextAttribute(int index, params int[] listeners) : Attribute
{
    public int Index => index;
    public IReadOnlyList<int> Listeners => listeners;
}

/// <summary>Gives the context an accessor for the only entity with this component.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class UniqueAttribute : Attribute;

/// <summary>Destroys entities with this component in the cleanup phase of each step.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class CleanupAttribute : Attribute;
