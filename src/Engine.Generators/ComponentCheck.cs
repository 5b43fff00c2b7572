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

    private static readonly DiagnosticDescriptor WrongIndex = Rule("ENT003", "Wrong index in the context",
        "{0} has index {1} in context {2} instead of {3}");

    private static readonly DiagnosticDescriptor TooMany = Rule("ENT004", "Too many components",
        "Context {0} has {1} components; the maximum is {2}");

    public static bool Check(ComponentModel component, Action<Diagnostic> report)
    {
        if (!component.IsUsable)
        {
            report(Diagnostic.Create(Unusable, component.Place.ToLocation(), component.Stem));
            return false;
        }
        bool isFine = true;
        foreach (var context in component.Contexts.Where(c => c.Listeners.Count != component.Events.Count))
        {
            report(Diagnostic.Create(WrongListeners, component.Place.ToLocation(), component.Stem, component.Events.Count, context.Listeners.Count, context.Context));
            isFine = false;
        }
        return isFine;
    }

    /// <summary>Reports the first wrong index, or too many components. Indices count from 0, without gaps.</summary>
    public static void Check(ContextModel context, Action<Diagnostic> report)
    {
        int next = 0;
        foreach (var (index, stem, type) in context.Table)
        {
            if (index == next)
            {
                next++;
                continue;
            }
            var component = context.Components.FirstOrDefault(entry => entry.Component.Type == type)?.Component
                ?? context.Listeners.First(listener => listener.Type == type).Watched.Component;
            report(Diagnostic.Create(WrongIndex, component.Place.ToLocation(), stem, index, context.Name, next));
            return;
        }
        if (next > MaxComponents)
            report(Diagnostic.Create(TooMany, context.Components[0].Component.Place.ToLocation(), context.Name, next, MaxComponents));
    }

    private static DiagnosticDescriptor Rule(string id, string title, string message)
        => new(id, title, message, "Entities", DiagnosticSeverity.Error, isEnabledByDefault: true);
}
