using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Solids;

/// <summary>Shows a solid where its object stands.</summary>
public sealed class Model(Solid solid) : Component
{
    public Solid Solid { get; set; } = solid;

    /// <summary>Light added to every colour, for a flash or a highlight.</summary>
    public Vector3 Glow { get; set; }

    /// <summary>A colour laid over all others; its alpha is the share.</summary>
    public Colour Tint { get; set; } = Colour.Clear;

    /// <summary>What never moves throws its shadow into the sun's map; movers have a blob below them.</summary>
    public bool IsStill { get; init; }

    /// <summary>An edge drawn round the model, none when clear.</summary>
    public Colour Outline { get; set; } = Colour.Clear;
}
