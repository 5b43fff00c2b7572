/*
 * Generates the entity class of one context as text. Write opens the class, adds members for the
 * components and then for the listeners, and ends with CopyComponentTo, which relies on the
 * members written before. The indices from the model are written into the code as numbers. The
 * class implements the interfaces that InterfaceWriter generates, so a changed member name or
 * signature must be changed there as well.
 */
using Keepshore.Engine.Generators.Model;

namespace Keepshore.Engine.Generators.Writing;

/// <summary>Writes the entity class with named members for each component.</summary>
internal static class EntityWriter
{
    public static string Write(ContextModel context)
    {
        var source = new SourceText(context.Namespace);
        // Each name brings its own comma, because the base class always comes first in the list.
        var interfaces = context.Components.Select(entry => ", " + InterfaceWriter.NameOf(entry.Component));
        source.Add($$"""
            public sealed partial class {{context.Name}}Entity : global::Keepshore.Engine.Entities.Entity{{string.Concat(interfaces)}}
            {
            """);
        foreach (var entry in context.Components)
            source.Add(entry.Component.IsFlag ? Flag(entry) : Value(entry));
        foreach (var listener in context.Listeners)
            source.Add(Listener(listener));
        source.Add(Copy(context));
        source.Add("}");
        return source.ToString();
    }

    /// <summary>
    /// One static instance serves all entities of the class, since a flag has no values in which
    /// they could differ.
    /// </summary>
    private static string Flag(EntryModel entry) => $$"""
            private static readonly {{entry.Component.Type}} Flag{{entry.Stem}} = new();

            public bool Is{{entry.Stem}}
            {
                get => Has({{entry.Index}});
                set => SetFlag({{entry.Index}}, value, Flag{{entry.Stem}});
            }
        """;

    private static string Value(EntryModel entry)
    {
        var (type, stem, fields) = (entry.Component.Type, entry.Stem, entry.Component.Fields);
        // Add and Replace both build a component through the Make method, which assigns every
        // field. A field count becomes the parameter newCount, and the same spelling is used in
        // the signatures, the calls and the assignments.
        return $$"""
                public {{type}} {{stem}} => ({{type}})Get({{entry.Index}});

                public bool Has{{stem}} => Has({{entry.Index}});

                public void Add{{stem}}({{Parameters(entry.Component)}}) => Add({{entry.Index}}, Make{{stem}}({{Arguments(fields)}}));

                public void Replace{{stem}}({{Parameters(entry.Component)}}) => Replace({{entry.Index}}, Make{{stem}}({{Arguments(fields)}}));

                public void Remove{{stem}}() => Remove({{entry.Index}});

                /// <summary>Copies the values of a component into this entity, as CopyComponentTo does.</summary>
                public void Copy{{stem}}To({{type}} copyComponent) => Replace{{stem}}({{string.Join(", ", fields.Select(CopyOf))}});

                private {{type}} Make{{stem}}({{Parameters(entry.Component)}})
                {
                    var component = Create<{{type}}>({{entry.Index}});
                    {{string.Join("\n        ", fields.Select(field => $"component.{field.Name} = new{field.Capital};"))}}
                    return component;
                }
            """;
    }

    private static string Listener(ListenerModel listener)
    {
        var (stem, index, type) = (listener.Stem, listener.Index, listener.ClassName);
        // Must match the property written for the watched component: Is for a flag, Has for one
        // with values.
        string has = (listener.Watched.Component.IsFlag ? "Is" : "Has") + listener.Watched.Stem;
        // With invokeOnSubscribe, the callback runs at once if the event's state already holds for
        // this entity: the component is present or, for a removal, absent. In the latter case no
        // values are passed, so the absent component is not read. Even for an event of any entity,
        // only this one is looked at.
        return $$"""
                public {{type}} {{stem}} => ({{type}})Get({{index}});

                public bool Has{{stem}} => Has({{index}});

                public void Add{{stem}}() => Add({{index}}, Create<{{type}}>({{index}}));

                public void Replace{{stem}}() => Replace({{index}}, {{stem}});

                public void Remove{{stem}}() => Remove({{index}});

                public global::System.IDisposable Subscribe{{listener.EventName}}({{listener.Delegate}} callback, bool invokeOnSubscribe = false)
                {
                    var subscription = Subscribe<{{type}}, {{listener.Delegate}}>({{index}}, callback);
                    if (invokeOnSubscribe && {{(listener.Event.IsRemoval ? "!" : "")}}{{has}})
                        callback(this{{string.Concat(listener.Values.Select(field => $", {listener.Watched.Stem}.{field.Name}"))}});
                    return subscription;
                }

                public void Unsubscribe{{listener.EventName}}(int creationIndex, {{listener.Delegate}} callback)
                    => Unsubscribe({{index}}, creationIndex, callback);
            """;
    }

    /// <summary>
    /// The generated switch has no default, so null and components of other types are ignored.
    /// Listeners have no case either: subscriptions are not copied along with the values.
    /// </summary>
    private static string Copy(ContextModel context) => $$"""
            public override void CopyComponentTo(global::Keepshore.Engine.Entities.IEntityComponent? component)
            {
                switch (component)
                {
                    {{string.Join("\n            ", context.Components.Select(Case))}}
                }
            }
        """;

    /// <summary>
    /// The variable copy can recur in each case because its scope is that switch section.
    /// </summary>
    private static string Case(EntryModel entry) => entry.Component.IsFlag
        ? $"case {entry.Component.Type}: Is{entry.Stem} = true; break;"
        : $"case {entry.Component.Type} copy: Copy{entry.Stem}To(copy); break;";

    /// <summary>
    /// A list is copied into a new one, so that later additions to one entity's list don't show up
    /// in the other's. The elements themselves are not cloned, and a null list throws.
    /// </summary>
    private static string CopyOf(FieldModel field) => field.IsList ? $"[.. copyComponent.{field.Name}]" : $"copyComponent.{field.Name}";

    private static string Arguments(IEnumerable<FieldModel> fields)
        => string.Join(", ", fields.Select(field => "new" + field.Capital));

    /// <summary>
    /// Also used by InterfaceWriter, which keeps the signatures of interface and class identical.
    /// </summary>
    internal static string Parameters(ComponentModel component)
        => string.Join(", ", component.Fields.Select(field => $"{field.Type} new{field.Capital}"));
}
