using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Solids;

/// <summary>Where something covers the models on and below its object, they show through it as a flat shape of one colour.</summary>
public sealed class SeenThrough(Colour colour) : Component
{
    public Colour Colour => colour;
}
