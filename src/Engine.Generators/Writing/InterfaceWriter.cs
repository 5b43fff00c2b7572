/*
 * Generates the interfaces through which code can handle entities of different contexts alike.
 * Write groups the components by namespace and adds a block for each group; EntityWriter uses
 * NameOf to list the same interfaces on its classes.
 */
using Keepshore.Engine.Generators.Model;

namespace Keepshore.Engine.Generators.Writing;

/// <summary>Writes one interface for each component, shared by the entities of all its contexts.</summary>
internal static class InterfaceWriter
{
    /// <summary>
    /// A component in several contexts has just one interface, in the namespace of the first, so it
    /// needs at least one context and their order matters.
    /// </summary>
    public static string NameOf(ComponentModel component) => $"global::{component.Contexts[0].Namespace}.I{component.Stem}Entity";

    public static string Write(IEnumerable<ComponentModel> components)
    {
        // Created without a namespace, because the blocks below bring their own.
        var source = new SourceText();
        foreach (var space in components.GroupBy(component => component.Contexts[0].Namespace))
            source.Add($"namespace {space.Key}\n{{\n{string.Join("\n\n", space.Select(Write))}\n}}");
        return source.ToString();
    }

    /// <summary>
    /// The members must match those that EntityWriter writes, or the generated entities don't
    /// implement the interface.
    /// </summary>
    private static string Write(ComponentModel component) => component.IsFlag
        ? $$"""
            public interface I{{component.Stem}}Entity
            {
                bool Is{{component.Stem}} { get; set; }
            }
        """
        : $$"""
            public interface I{{component.Stem}}Entity
            {
                {{component.Type}} {{component.Stem}} { get; }

                bool Has{{component.Stem}} { get; }

                void Add{{component.Stem}}({{EntityWriter.Parameters(component)}});

                void Replace{{component.Stem}}({{EntityWriter.Parameters(component)}});

                void Remove{{component.Stem}}();
            }
        """;
}
