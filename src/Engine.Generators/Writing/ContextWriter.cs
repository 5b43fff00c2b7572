/*
 * Generates the C# text of one context. Write passes a single SourceText through five steps, each
 * of which appends its classes, so their order is the order in the output. The generated classes
 * refer to each other by name: the context takes its Info from the lookup, matchers take their
 * names from it, and the indices and cleanup systems select entities through the matchers. A
 * changed name pattern must therefore be changed in several steps. Steps without matching
 * components write nothing.
 */
using Keepshore.Engine.Generators.Model;

namespace Keepshore.Engine.Generators.Writing;

/// <summary>Writes the context, the lookup of its components, its matchers, indices and cleanup systems.</summary>
internal static class ContextWriter
{
    public static string Write(ContextModel context)
    {
        var source = new SourceText(context.Namespace);
        WriteContext(source, context);
        WriteLookup(source, context);
        WriteMatcher(source, context);
        WriteIndices(source, context);
        // Only components can be marked for cleanup, not listeners. They are sorted by index, so
        // the cleanup systems are added in that order too.
        WriteCleanup(source, context.Name, [.. context.Components.Where(entry => entry.Component.IsCleanup).Select(entry => entry.Stem)]);
        return source.ToString();
    }

    /// <summary>
    /// The class is opened by the first Add and closed by the last; what is added in between
    /// becomes its members.
    /// </summary>
    private static void WriteContext(SourceText source, ContextModel context)
    {
        string name = context.Name;
        // With two dollar signs, single braces are literal text for the generated code and only
        // double braces insert a value.
        source.Add($$"""
            public sealed partial class {{name}}Context()
                : global::Keepshore.Engine.Entities.Context<{{name}}Entity>({{name}}ComponentsLookup.Info, static () => new {{name}}Entity())
            {
            """);
        foreach (var unique in context.Components.Where(entry => entry.Component.IsUnique))
        {
            string stem = unique.Stem;
            source.Add($$"""
                    /// <summary>Returns the only entity with this component, or null. Throws if there are several.</summary>
                    public {{name}}Entity? {{stem}}Entity => GetGroup({{name}}Matcher.{{stem}}).GetSingleEntity();
                """);
            // Only a flag can be switched by a bool. A component with values would need those
            // values to be created.
            if (!unique.Component.IsFlag)
                continue;
            // The generated comparison reads as value == (entity is not null), so setting the
            // state that already holds does nothing. Beyond it, clearing implies that the entity
            // exists, which is why it is used there without a null check.
            source.Add($$"""
                    /// <summary>Setting it creates an entity with the flag; clearing it destroys the whole entity.</summary>
                    public bool Is{{stem}}
                    {
                        get => {{stem}}Entity is not null;
                        set
                        {
                            var entity = {{stem}}Entity;
                            if (value == entity is not null)
                                return;
                            if (value)
                                CreateEntity().Is{{stem}} = true;
                            else
                                entity!.Destroy();
                        }
                    }
                """);
        }
        source.Add("}");
    }

    private static void WriteLookup(SourceText source, ContextModel context)
    {
        // Table is built and sorted anew on each read, and is needed four times here.
        var table = context.Table.ToArray();
        // The names and types are found by position, so the indices must run from 0 without gaps:
        // with 0, 1 and 3, the name of 3 would stand at position 2. A type may occur only once, or
        // the dictionary throws when the class is initialized. The order of the static fields
        // matters as well, since they are initialized from top to bottom: the dictionary needs
        // ComponentTypes, and Info needs both arrays.
        source.Add($$"""
            public static class {{context.Name}}ComponentsLookup
            {
                {{Lines(table.Select(row => $"public const int {row.Stem} = {row.Index};"), 4)}}

                public const int TotalComponents = {{table.Length}};

                public static readonly string[] ComponentNames =
                [
                    {{Lines(table.Select(row => $"\"{row.Stem}\","), 8)}}
                ];

                public static readonly global::System.Type[] ComponentTypes =
                [
                    {{Lines(table.Select(row => $"typeof({row.Type}),"), 8)}}
                ];

                public static readonly global::System.Collections.Generic.IReadOnlyDictionary<global::System.Type, int> ComponentTypeToIndex
                    = global::System.Linq.Enumerable.ToDictionary(global::System.Linq.Enumerable.Range(0, TotalComponents), static i => ComponentTypes[i]);

                public static readonly global::Keepshore.Engine.Entities.ContextInfo Info = new("{{context.Name}}", ComponentNames, ComponentTypes);

                /// <summary>Returns -1 for a class that is not in the context.</summary>
                public static int GetComponentIndex(global::System.Type type) => ComponentTypeToIndex.TryGetValue(type, out int index) ? index : -1;

                public static int GetComponentIndex(global::Keepshore.Engine.Entities.IEntityComponent component) => GetComponentIndex(component.GetType());
            }
            """);
    }

    /// <summary>
    /// Covers the whole table, so listeners get matchers like components do. Each matcher is
    /// created when it is first read and then kept in its field.
    /// </summary>
    private static void WriteMatcher(SourceText source, ContextModel context)
    {
        string matcher = $"global::Keepshore.Engine.Entities.Matcher<{context.Name}Entity>";
        source.Add($$"""
            public static class {{context.Name}}Matcher
            {
                {{Lines(context.Table.Select(row => $"private static {matcher}? _matcher{row.Stem};"), 4)}}

                {{Lines(context.Table.Select(row => $"public static {matcher} {row.Stem} => _matcher{row.Stem} ??= Of({row.Index});"), 4)}}

                public static {{matcher}} AllOf(params global::System.ReadOnlySpan<int> indices) => {{matcher}}.AllOf(indices);

                public static {{matcher}} AllOf(params global::System.ReadOnlySpan<{{matcher}}> matchers) => {{matcher}}.AllOf(matchers);

                public static {{matcher}} AnyOf(params global::System.ReadOnlySpan<int> indices) => {{matcher}}.AnyOf(indices);

                public static {{matcher}} AnyOf(params global::System.ReadOnlySpan<{{matcher}}> matchers) => {{matcher}}.AnyOf(matchers);

                private static {{matcher}} Of(int index) => {{matcher}}.Of(index, {{context.Name}}ComponentsLookup.ComponentNames);
            }
            """);
    }

    private static void WriteIndices(SourceText source, ContextModel context)
    {
        // The id is the position in the list of all indexed fields of the context, not the
        // component's index. If component 0 has two such fields and component 2 has one, their ids
        // are 0, 1 and 2. Registration and lookup both take the id from this array and so agree.
        var keys = context.Components.SelectMany(KeysOf).Select((key, id) => (key.Entry, key.Field, key.Name, Id: id)).ToArray();
        // Without indexed fields the context gets no AddEntityIndices method at all, so code that
        // calls it wouldn't compile.
        if (keys.Length == 0)
            return;
        string entity = context.Name + "Entity";
        // The generated lambda receives a general component and casts it to its own type to read
        // the key. The group holds only entities that have this component.
        string indices = Lines(keys.Select(key => $"context.AddIndex({key.Id}, new {TypeOf(key.Field)}(context.GetGroup({context.Name}Matcher."
            + $"{key.Entry.Stem}), static component => (({key.Entry.Component.Type})component).{key.Field.Name}));"), 8);
        // The class name doesn't include the context, so it must be partial: several contexts in
        // one namespace each add their part. The brace stays open for the methods below.
        source.Add($$"""
            public static partial class ContextsExtensions
            {
                /// <summary>Must be called once, before the first entity is created.</summary>
                public static void AddEntityIndices(this {{context.Name}}Context context)
                {
                    {{indices}}
                }
            """);
        foreach (var (_, field, name, id) in keys)
        {
            // A primary index yields one entity or null for a value, any other a set. The id and
            // the index type must be those given to AddIndex above.
            source.Add(field.Index == IndexKind.Primary
                ? $$"""
                    public static {{entity}}? GetEntityWith{{name}}(this {{context.Name}}Context context, {{field.Type}} value)
                        => context.GetIndex<{{TypeOf(field)}}>({{id}}).GetEntity(value);
                """
                : $$"""
                    /// <summary>Returns the index's own set, which stays up to date.</summary>
                    public static global::System.Collections.Generic.IReadOnlySet<{{entity}}> GetEntitiesWith{{name}}(
                        this {{context.Name}}Context context, {{field.Type}} value)
                        => context.GetIndex<{{TypeOf(field)}}>({{id}}).GetEntities(value);
                """);
        }
        source.Add("}");

        // Used for both creating and fetching an index, so that the two type names can't differ.
        string TypeOf(FieldModel field)
            => $"global::Keepshore.Engine.Entities.{(field.Index == IndexKind.Primary ? "PrimaryEntityIndex" : "EntityIndex")}<{entity}, {field.Type}>";
    }

    /// <summary>Returns the indexed fields of a component. If it has several, the name of each includes the field.</summary>
    private static IEnumerable<(EntryModel Entry, FieldModel Field, string Name)> KeysOf(EntryModel entry)
    {
        // A component Position with the indexed fields x and y gives PositionX and PositionY; with
        // x alone it gives just Position. Indexing a second field thus renames the existing lookup
        // method.
        var fields = entry.Component.Fields.Where(field => field.Index != IndexKind.None).ToArray();
        return fields.Select(field => (entry, field, fields.Length > 1 ? entry.Stem + field.Capital : entry.Stem));
    }

    private static void WriteCleanup(SourceText source, string context, string[] stems)
    {
        // Needed for valid output too: without systems, the constructors below would consist of a
        // bare "this", which is not a statement.
        if (stems.Length == 0)
            return;
        foreach (string stem in stems)
        {
            source.Add($$"""
                public sealed class {{SystemOf(stem)}}({{context}}Context context)
                    : global::Keepshore.Engine.Entities.Systems.CleanupSystem<{{context}}Entity>(context, {{context}}Matcher.{{stem}});
                """);
        }
        // Becomes a chain such as .Add(new A(context)).Add(new B(context)) behind "this", so the
        // feature's Add must return an object that has Add again.
        string systems = string.Concat(stems.Select(stem => $".Add(new {SystemOf(stem)}(context))"));
        // Two names for the same group of systems.
        foreach (string group in new[] { $"{context}CleanupSystems", $"{context}CleanupFeature" })
        {
            source.Add($$"""
                public sealed class {{group}} : global::Keepshore.Engine.Entities.Systems.Feature
                {
                    public {{group}}({{context}}Context context) : base(nameof({{group}})) => this{{systems}};
                }
                """);
        }

        // Names the class both where it is declared and where it is created.
        string SystemOf(string stem) => $"Destroy{context}EntitiesWith{stem}System";
    }

    /// <summary>
    /// Only the first line gets its indentation from the surrounding template, so the others
    /// receive it here. The indent must equal the column of the placeholder, for example 4 for
    /// members of a class. No lines give an empty string.
    /// </summary>
    private static string Lines(IEnumerable<string> lines, int indent) => string.Join("\n" + new string(' ', indent), lines);
}
