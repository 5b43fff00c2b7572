namespace Keepshore.Engine.Entities.Attributes;

/// <summary>Lets others subscribe to a change of the component. Events with a lower order are raised first.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class EventAttribute(EventTarget target, Change change = Change.Added, int order = 0) : Attribute
{
    public EventTarget Target => target;
    public Change Change => change;
    public int Order => order;
}

/// <summary>Which changes a listener receives: those of its own entity or those of all.</summary>
public enum EventTarget { Self, Any }
