namespace Keepshore.Engine.Generators.Model;

/// <summary>An event of a component in one context, and the listener component that holds its callbacks.</summary>
internal sealed record ListenerModel(ContextModel Context, EntryModel Watched, EventModel Event, int Declared, int Index)
{
    /// <summary>As in <c>SubscribeAnyOpenRemoved</c>.</summary>
    public string EventName => (Event.IsAny ? "Any" : "") + Watched.Stem + (Event.IsRemoved ? "Removed" : "");

    /// <summary>Names the context too when several contexts have the event.</summary>
    public string FullName => (Watched.Component.Contexts.Count > 1 ? Context.Name : "") + EventName;

    public string Stem => FullName + "Listener";

    public string ClassName => Stem + "Component";

    public string Type => $"global::{Context.Namespace}.{ClassName}";

    public string Delegate => $"On{Context.Name}{EventName}";

    /// <summary>The values of a component that came; one that went has none.</summary>
    public IEnumerable<FieldModel> Values => Event.IsRemoved ? [] : Watched.Component.Fields;
}
