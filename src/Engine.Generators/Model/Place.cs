using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Keepshore.Engine.Generators.Model;

/// <summary>
/// The location of a component's declaration. Unlike <see cref="Location"/>, it doesn't refer to the syntax tree, which is new after each edit.
/// </summary>
internal sealed record Place(string Path, TextSpan Span, LinePositionSpan Lines)
{
    public static Place Of(Location location) => new(location.SourceTree?.FilePath ?? "", location.SourceSpan, location.GetLineSpan().Span);

    public Location ToLocation() => Location.Create(Path, Span, Lines);
}
