namespace Keepshore.Engine.Entities.Marks;

/// <summary>Others may subscribe to the component's coming or going. Lower orders are told first.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class EventAttribute(EventTarget target, Change change = Change.Added, int order = 0) : Attribute
{
    public EventTarget Target => target;

    public Change Change => change;

    public int Order => order;
}

/// <summary>Whose changes a listener hears: those of the entity that carries it, or those of all.</summary>
public enum EventTarget { Self, Any }
