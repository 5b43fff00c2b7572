using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Keepshore.Engine.Generators.Model;

/// <summary>Where a component is declared, in a form that can be compared.</summary>
internal sealed record Place(string Path, TextSpan Span, LinePositionSpan Lines)
{
    public static Place Of(Location location) => new(location.SourceTree?.FilePath ?? "", location.SourceSpan, location.GetLineSpan().Span);

    public Location ToLocation() => Location.Create(Path, Span, Lines);
}
