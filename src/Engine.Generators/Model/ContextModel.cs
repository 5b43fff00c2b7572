namespace Keepshore.Engine.Generators.Model;

/// <summary>A context with its components and listeners, sorted by index.</summary>
internal sealed class ContextModel
{
    public ContextModel(string name, string space, IEnumerable<ComponentModel> components)
    {
        Name = name;
        Namespace = space;
        Components = [.. components.Select(component => new EntryModel(component, component.Contexts.First(c => c.Context == name).Index))
            .OrderBy(entry => entry.Index)];
        Listeners = [.. Components.SelectMany(ListenersOf).OrderBy(listener => listener.Index)];
        NotificationOrder = [.. Listeners.OrderBy(l => l.Event.Order).ThenBy(l => l.Watched.Stem, StringComparer.Ordinal).ThenBy(l => l.DeclarationOrder)];
    }

    public string Name { get; }
    public string Namespace { get; }
    public IReadOnlyList<EntryModel> Components { get; }
    public IReadOnlyList<ListenerModel> Listeners { get; }
    public IReadOnlyList<ListenerModel> NotificationOrder { get; }

    public IEnumerable<(int Index, string Stem, string Type)> Table
        => Components.Select(entry => (entry.Index, entry.Stem, entry.Component.Type))
            .Concat(Listeners.Select(listener => (listener.Index, listener.Stem, listener.Type)))
            .OrderBy(row => row.Index);

    private IEnumerable<ListenerModel> ListenersOf(EntryModel entry)
    {
        var indices = entry.Component.Contexts.First(c => c.Context == Name).Listeners;
        return entry.Component.Events.Take(indices.Count).Select((e, i) => new ListenerModel(this, entry, e, i, indices[i]));
    }
}

/// <summary>A component and its index in a context.</summary>
internal sealed record EntryModel(ComponentModel Component, int Index)
{
    public string Stem => Component.Stem;
}

/// <summary>An event of a component in one context, and the listener component with its callbacks.</summary>
internal sealed record ListenerModel(ContextModel Context, EntryModel Watched, EventModel Event, int DeclarationOrder, int Index)
{
    /// <summary>For example <c>AnyOpenRemoved</c>, as in <c>SubscribeAnyOpenRemoved</c>.</summary>
    public string EventName => (Event.IsAny ? "Any" : "") + Watched.Stem + (Event.IsRemoval ? "Removed" : "");

    /// <summary>Includes the context if several contexts have the event.</summary>
    public string FullName => (Watched.Component.Contexts.Count > 1 ? Context.Name : "") + EventName;

    public string Stem => FullName + "Listener";
    public string ClassName => Stem + "Component";
    public string Type => $"global::{Context.Namespace}.{ClassName}";
    public string Delegate => $"On{Context.Name}{EventName}";

    /// <summary>The component's fields, whose values the callbacks receive. A removed component has none.</summary>
    public IEnumerable<FieldModel> Values => Event.IsRemoval ? [] : Watched.Component.Fields;
}
