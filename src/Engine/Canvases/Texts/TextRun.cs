using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Texts;

/// <summary>A piece of a label's text in one size and colour on one line.</summary>
/// <param name="Colour">Written in the text; none for the tint of the label. The alpha of the tint holds for both.</param>
/// <param name="At">The start of its baseline, from the upper left corner of the label, y down.</param>
public readonly record struct TextRun(string Text, Vector2 At, float Size, Colour? Colour);
