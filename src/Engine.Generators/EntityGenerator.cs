using System.Collections.Immutable;
using Keepshore.Engine.Generators.Model;
using Keepshore.Engine.Generators.Writing;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Keepshore.Engine.Generators;

/// <summary>Generates contexts, entities, and the systems for events and cleanup, from the attributes of component classes.</summary>
[Generator]
public sealed class EntityGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var components = context.SyntaxProvider.CreateSyntaxProvider(
            static (node, _) => node is ClassDeclarationSyntax { AttributeLists.Count: > 0 },
            static (found, cancel) => found.SemanticModel.GetDeclaredSymbol(found.Node, cancel) is INamedTypeSymbol type
                ? ComponentReader.Read(type, ((ClassDeclarationSyntax)found.Node).Identifier.GetLocation())
                : null)
            .Where(static component => component is not null)
            .Select(static (component, _) => component!)
            .Collect();
        context.RegisterSourceOutput(components, Write);
    }

    /// <summary>Generates as much as it can, so that one wrong attribute does not cause errors everywhere else.</summary>
    private static void Write(SourceProductionContext output, ImmutableArray<ComponentModel> components)
    {
        var usable = new List<ComponentModel>();
        foreach (var component in components)
        {
            if (ComponentCheck.Check(component, output.ReportDiagnostic))
                usable.Add(component);
        }
        var contexts = usable.SelectMany(component => component.Contexts).Select(c => (c.Context, c.Namespace)).Distinct()
            .OrderBy(c => c.Context, StringComparer.Ordinal);
        foreach (var (name, space) in contexts)
        {
            var context = new ContextModel(name, space, usable.Where(component => component.Contexts.Any(c => c.Context == name)));
            // Indices are checked only if all components are valid, since an invalid one leaves a gap.
            if (usable.Count == components.Length)
                ComponentCheck.Check(context, output.ReportDiagnostic);
            output.AddSource($"{name}Context.g.cs", ContextWriter.Write(context));
            output.AddSource($"{name}Entity.g.cs", EntityWriter.Write(context));
            output.AddSource($"{name}Events.g.cs", EventWriter.Write(context));
        }
        output.AddSource("EntityInterfaces.g.cs", InterfaceWriter.Write(usable));
    }
}
