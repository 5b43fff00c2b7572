using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Windows.Kit;

/// <summary>The colours of one kind of button.</summary>
/// <param name="Outline">Round the letters on it.</param>
public sealed record ButtonLook(Panel Face, Colour Outline)
{
    public static ButtonLook Of(Colour top, Colour bottom, Colour rim, Colour outline)
        => new(new Panel { Top = top, Bottom = bottom, Rim = rim, RimWidth = 5, Foot = 7, Rounding = 34, Shine = .3f }, outline);
}
