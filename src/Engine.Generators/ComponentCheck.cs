/*
 * Turns mistakes in component declarations into build errors, in two stages that the generator
 * runs in order. The first Check looks at one component alone, and its result decides whether the
 * component takes part in generation. The second looks at the index table of a whole context and
 * runs only if no component was rejected. Both hand their findings to the given delegate and keep
 * no state.
 */
using Keepshore.Engine.Generators.Model;
using Microsoft.CodeAnalysis;

namespace Keepshore.Engine.Generators;

/// <summary>Reports invalid component classes at their declarations.</summary>
internal static class ComponentCheck
{
    /// <summary>Has to equal ComponentBits.MaxCount, to which the generator can't refer.</summary>
    private const int MaxComponents = 128;

    private static readonly DiagnosticDescriptor Unusable = Rule("ENT001", "Class cannot be a component",
        "{0} must implement IEntityComponent, be neither nested, abstract nor generic, and have a public constructor without parameters");

    private static readonly DiagnosticDescriptor WrongListeners = Rule("ENT002", "Numbers of events and listeners differ",
        "{0} has {1} events, but indices for {2} listeners in context {3}");

    private static readonly DiagnosticDescriptor WrongIndex = Rule("ENT003", "Index leaves a gap in the context",
        "{0} has index {1} in context {2}, but the next free index is {3}");

    private static readonly DiagnosticDescriptor TooMany = Rule("ENT004", "Too many components",
        "Context {0} has {1} components; the maximum is {2}");

    private static readonly DiagnosticDescriptor SameIndex = Rule("ENT005", "Two components have the same index",
        "{0} and {1} both have index {2} in context {3}; the next free index is {4}");

    /// <summary>
    /// Returns false if the component must be left out. An unusable class gets this one report
    /// only, without a look at its listeners.
    /// </summary>
    public static bool Check(ComponentModel component, Action<Diagnostic> report)
    {
        if (!component.IsUsable)
        {
            report(Diagnostic.Create(Unusable, component.Place.ToLocation(), component.Stem));
            return false;
        }
        bool isFine = true;
        // Each context has its own listener indices, which must number one per event. Two events
        // with one index are reported, once for each such context.
        foreach (var context in component.Contexts.Where(c => c.Listeners.Count != component.Events.Count))
        {
            report(Diagnostic.Create(WrongListeners, component.Place.ToLocation(), component.Stem, component.Events.Count, context.Listeners.Count,
                context.Context));
            isFine = false;
        }
        return isFine;
    }

    /// <summary>Reports indices that are used twice, one that leaves a gap, or too many components. Indices count from 0.</summary>
    public static void Check(ContextModel context, Action<Diagnostic> report)
    {
        var rows = context.Table.ToList();
        // Finds the smallest unused index. The range has one number more than there are rows, so
        // there is a match: 0, 1 and 3 give 2, while 0, 1 and 2 give 3.
        int free = Enumerable.Range(0, rows.Count + 1).First(index => rows.TrueForAll(row => row.Index != index));
        var shared = rows.GroupBy(static row => row.Index).Where(static group => group.Count() > 1).ToList();
        foreach (var group in shared)
        {
            // Both places are reported, since only the programmer knows which of the two is new.
            var (first, second) = (group.First(), group.Last());
            foreach (var row in new[] { first, second })
                report(Diagnostic.Create(SameIndex, PlaceOf(context, row.Type), first.Stem, second.Stem, group.Key, context.Name, free));
        }
        // A duplicate leaves a gap as well, as 0, 1, 1 does at 2, which would be reported a second
        // time.
        if (shared.Count > 0)
            return;
        var last = rows[rows.Count - 1];
        // Without duplicates, the free index equals the number of rows only if the indices run
        // from 0 without a gap.
        if (free < rows.Count)
            report(Diagnostic.Create(WrongIndex, PlaceOf(context, last.Type), last.Stem, last.Index, context.Name, free));
        else if (rows.Count > MaxComponents)
            report(Diagnostic.Create(TooMany, context.Components[0].Component.Place.ToLocation(), context.Name, rows.Count, MaxComponents));
    }

    /// <summary>Returns the place of a component, or for a listener that of the component whose attribute numbers it.</summary>
    private static Location PlaceOf(ContextModel context, string type)
    {
        var component = context.Components.FirstOrDefault(entry => entry.Component.Type == type)?.Component
            ?? context.Listeners.First(listener => listener.Type == type).Watched.Component;
        return component.Place.ToLocation();
    }

    /// <summary>
    /// Placeholders are filled by position, so the arguments of each report must keep the order of
    /// its message.
    /// </summary>
    private static DiagnosticDescriptor Rule(string id, string title, string message)
        => new(id, title, message, "Entities", DiagnosticSeverity.Error, isEnabledByDefault: true);
}
