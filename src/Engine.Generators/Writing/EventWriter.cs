/*
 * Generates the text of a context's notifications. For each listener, Write adds the delegate with
 * the listener component and then the system, and finally a feature that creates the systems. The
 * generated system collects entities whose component was added or removed, filters them, reads the
 * component's values and passes them to the callbacks. The delegate, Invoke and Notify take their
 * arguments from the same list of values, so their order agrees.
 */
using Keepshore.Engine.Generators.Model;

namespace Keepshore.Engine.Generators.Writing;

/// <summary>
/// Writes for each event of a component its delegate, the listener component with the callbacks, and the system that calls them when the
/// component has changed. A feature runs these systems in order.
/// </summary>
internal static class EventWriter
{
    public static string Write(ContextModel context)
    {
        var source = new SourceText(context.Namespace);
        // A context without events gets no EventSystems class either.
        if (context.NotificationOrder.Count == 0)
            return source.ToString();
        // Sorted by the event's order, then by component name and declaration. The order of the
        // classes has no effect, but the feature below adds its systems in the same order.
        foreach (var listener in context.NotificationOrder)
        {
            source.Add(Component(listener));
            source.Add(EventSystem(listener));
        }
        source.Add($$"""
            public sealed class {{context.Name}}EventSystems : global::Keepshore.Engine.Entities.Systems.Feature
            {
                public {{context.Name}}EventSystems({{context.Name}}Context context) : base(nameof({{context.Name}}EventSystems))
                {
                    {{string.Join("\n        ", context.NotificationOrder.Select(listener => $"Add(new {listener.FullName}EventSystem(context));"))}}
                }
            }
            """);
        return source.ToString();
    }

    private static string Component(ListenerModel listener)
    {
        // For a field Value of type int in the context Game this gives "GameEntity entity, int
        // value"; for a removal, only the entity.
        string parameters = $"{listener.Context.Name}Entity entity" + string.Concat(listener.Values.Select(field => $", {field.Type} {field.Lower}"));
        return $$"""
            public delegate void {{listener.Delegate}}({{parameters}});

            public sealed class {{listener.ClassName}}
                : global::Keepshore.Engine.Entities.Events.ListenerComponent<{{listener.Delegate}}>, global::System.IDisposable
            {
                public void Invoke({{parameters}}) => Delegate?.Invoke(entity{{MoreArguments(listener)}});

                public void Dispose() => Clear();
            }
            """;
    }

    private static string EventSystem(ListenerModel listener)
    {
        string entity = listener.Context.Name + "Entity";
        string watched = listener.Watched.Stem;
        string has = "entity." + (listener.Watched.Component.IsFlag ? "Is" : "Has") + watched;
        // Tests the entity's present state, not only the collected change. For the removal of a
        // flag Open in a single context it gives "!entity.IsOpen &&
        // entity.HasOpenRemovedListener". An event of any entity skips the second test, as its
        // listeners may sit on other entities.
        string filter = (listener.Event.IsRemoval ? "!" : "") + has + (listener.Event.IsAny ? "" : $" && entity.Has{listener.Stem}");
        // Only the system for any entity is given the listener's index, since it has to find the
        // callbacks itself; the other goes through the listener property of the changed entity.
        string parent = listener.Event.IsAny
            ? $"AnyEventSystem<{entity}, {listener.Delegate}>(context, {listener.Index})"
            : $"EventSystem<{entity}>(context)";
        // The values are read into locals before the first callback, so all callbacks receive the
        // same ones even if one of them replaces the component. Empty for a removal, where there
        // is nothing to read.
        string read = string.Concat(listener.Values.Select(field => $"var {field.Lower} = entity.{watched}.{field.Name};\n        "));
        string notify = listener.Event.IsAny
            ? $"foreach (var callback in Callbacks())\n            callback(entity{MoreArguments(listener)});"
            : $"entity.{listener.Stem}.Invoke(entity{MoreArguments(listener)});";
        return $$"""
            public sealed class {{listener.FullName}}EventSystem({{listener.Context.Name}}Context context)
                : global::Keepshore.Engine.Entities.Events.{{parent}}
            {
                protected override global::Keepshore.Engine.Entities.Collector<{{entity}}> GetTrigger(
                    global::Keepshore.Engine.Entities.Context<{{entity}}> context)
                    => context.Collect({{listener.Context.Name}}Matcher.{{watched}}.{{(listener.Event.IsRemoval ? "Removed" : "Added")}});

                protected override bool Filter({{entity}} entity) => {{filter}};

                protected override void Notify({{entity}} entity)
                {
                    {{read}}{{notify}}
                }
            }
            """;
    }

    /// <summary>Returns the arguments that follow the entity in a call, each with a comma before it.</summary>
    private static string MoreArguments(ListenerModel listener) => string.Concat(listener.Values.Select(field => ", " + field.Lower));
}
