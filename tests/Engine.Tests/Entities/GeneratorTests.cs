/*
 * Runs EntityGenerator in memory over small sources and checks the diagnostics it reports and
 * whether its output is cached. Compile joins the fixed SeaContext source with the components of a
 * test, and Driver wraps the generator; the text of the generated code is not inspected.
 */
using System.Reflection;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Generators;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Xunit;

namespace Keepshore.Engine.Tests.Entities;

public sealed class GeneratorTests
{
    /// <summary>
    /// Declares the context Sea for the samples: the first attribute argument is the index of the
    /// component, the others are the indices of its listeners.
    /// </summary>
    private const string SeaContext = """
        using Keepshore.Engine.Entities.Attributes;
        namespace Sample;
        public sealed class SeaAttribute(int index, params int[] listeners) : ContextAttribute(index, listeners);
        """;

    /// <summary>
    /// Shared by Driver and Compile, because a compilation refuses syntax trees of differing
    /// language versions.
    /// </summary>
    private static readonly CSharpParseOptions Options = new(LanguageVersion.Latest);

    /// <summary>
    /// System.Runtime is added beside the assembly of object, since compiled libraries refer to the
    /// basic types through it.
    /// </summary>
    private static readonly MetadataReference[] References =
    [
        .. new[] { typeof(object).Assembly, Assembly.Load("System.Runtime"), typeof(Entity).Assembly }
            .Select(assembly => MetadataReference.CreateFromFile(assembly.Location)),
    ];

    /// <summary>
    /// Listeners share the numbering of components: in Sea(0, 1) WaveListener takes 1 and collides
    /// with Foam. The next free index is the lowest unused one, so 0 and 1 taken give 2, and a lone
    /// 1 gives 0. WaveComponent is reported as Wave, without its suffix.
    /// </summary>
    [Theory]
    [InlineData("[Sea(0)] public sealed class Wave : IEntityComponent; [Sea(1)] public sealed class Tide : IEntityComponent; "
        + "[Sea(0)] public sealed class Foam : IEntityComponent;",
        "Wave and Foam both have index 0 in context Sea; the next free index is 2")]
    [InlineData("[Sea(0, 1), Event(EventTarget.Self)] public sealed class Wave : IEntityComponent; [Sea(1)] public sealed class Foam : IEntityComponent;",
        "Foam and WaveListener both have index 1 in context Sea; the next free index is 2")]
    [InlineData("[Sea(1)] public sealed class WaveComponent : IEntityComponent;", "Wave has index 1 in context Sea, but the next free index is 0")]
    [InlineData("[Sea(0), Event(EventTarget.Self)] public sealed class Wave : IEntityComponent;",
        "Wave has 1 events, but indices for 0 listeners in context Sea")]
    [InlineData("[Sea(0)] public sealed class Wave;", "Wave must implement IEntityComponent")]
    public void InvalidComponentsAreReportedInTheirFile(string components, string message)
    {
        var result = Driver().RunGenerators(Compile(components), TestContext.Current.CancellationToken).GetRunResult();
        // Two components with the same index are both marked.
        Assert.All(result.Diagnostics, diagnostic => Assert.StartsWith(message, diagnostic.GetMessage()));
        // Counts the marked places, not the diagnostics, and also fails if nothing was reported,
        // which Assert.All would let pass.
        Assert.Equal(message.Contains(" both ") ? 2 : 1, result.Diagnostics.Select(static diagnostic => diagnostic.Location.SourceSpan).Distinct().Count());
        Assert.All(result.Diagnostics, static diagnostic => Assert.Equal("Components.cs", diagnostic.Location.GetLineSpan().Path));
    }

    /// <summary>
    /// The second run has to start from the driver that the first returned, as it carries the
    /// cache; a fresh Driver() would generate anew. Other has an attribute too, but stands after
    /// Wave, whose text and position stay the same. Cached means that the output step did not run
    /// again.
    /// </summary>
    [Fact]
    public void OtherCodeDoesNotCauseAnotherGeneration()
    {
        const string components = "[Sea(0)] public sealed class Wave : IEntityComponent { public float Height; }";
        var first = Driver().RunGenerators(Compile(components), TestContext.Current.CancellationToken);
        var second = first.RunGenerators(Compile(components + " [System.Obsolete] public sealed class Other;"), TestContext.Current.CancellationToken);
        var steps = second.GetRunResult().Results[0].TrackedOutputSteps.SelectMany(step => step.Value).SelectMany(step => step.Outputs);
        Assert.All(steps, output => Assert.Equal(IncrementalStepRunReason.Cached, output.Reason));
    }

    /// <summary>
    /// Step tracking has to be on, or TrackedOutputSteps would hold nothing to check.
    /// </summary>
    private static CSharpGeneratorDriver Driver() => CSharpGeneratorDriver.Create(
        [new EntityGenerator().AsSourceGenerator()], parseOptions: Options,
            driverOptions: new GeneratorDriverOptions(default, trackIncrementalGeneratorSteps: true));

    private static CSharpCompilation Compile(string components)
    {
        const string Usings = "using Keepshore.Engine.Entities; using Keepshore.Engine.Entities.Attributes;";
        SyntaxTree[] trees = [Parse(SeaContext, "SeaContext.cs"), Parse($"{Usings} namespace Sample; {components}", "Components.cs")];
        return CSharpCompilation.Create("Sample", trees, References, new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));

        static SyntaxTree Parse(string text, string file) => CSharpSyntaxTree.ParseText(text, Options, file);
    }
}
