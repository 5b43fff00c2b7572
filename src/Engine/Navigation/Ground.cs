using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>The ground of a level on which people walk. The newest live one is used.</summary>
public sealed class Ground(Territory territory) : Component
{
    public const uint AllAreas = uint.MaxValue;

    public Territory Territory => territory;

    /// <summary>Returns the height of the ground at a place (x, z). Without it the ground is as high as the object.</summary>
    public Func<Vector2, float>? Height { get; init; }

    public float HeightAt(Vector2 place) => Height?.Invoke(place) ?? Transform.Position.Y;
}

/// <summary>
/// Planks over ground or water: while they are live, people walk on top of this shape. It only raises them, so there has to be a <see cref="Land"/>
/// below, even over water.
/// </summary>
public sealed class Deck(Shape shape) : Collider(shape);
