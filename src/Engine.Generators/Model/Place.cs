using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Keepshore.Engine.Generators.Model;

/// <summary>The location of a component's declaration. Unlike <see cref="Location"/> it compares by value.</summary>
internal sealed record Place(string Path, TextSpan Span, LinePositionSpan Lines)
{
    public static Place Of(Location location) => new(location.SourceTree?.FilePath ?? "", location.SourceSpan, location.GetLineSpan().Span);

    public Location ToLocation() => Location.Create(Path, Span, Lines);
}
