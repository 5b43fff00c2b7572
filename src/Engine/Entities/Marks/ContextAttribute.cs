namespace Keepshore.Engine.Entities.Marks;

/// <summary>
/// Derive one mark from it for each context: <c>GameAttribute</c> makes <c>GameContext</c>, <c>GameEntity</c> and <c>GameMatcher</c>.
/// </summary>
/// <param name="index">The component's place in the context.</param>
/// <param name="listeners">The places of its events' listeners, in the order of the events.</param>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public abstract class ContextAttribute(int index, params int[] listeners) : Attribute
{
    public int Index => index;

    public IReadOnlyList<int> Listeners => listeners;
}

/// <summary>The context answers for the one entity that has the component.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class UniqueAttribute : Attribute;

/// <summary>Entities that have the component are destroyed at the end of the step.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class CleanupAttribute : Attribute;
