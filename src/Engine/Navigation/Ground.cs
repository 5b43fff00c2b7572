using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>The ground of a level on which people walk. The newest live one is used; its lands are given in world coordinates.</summary>
public sealed class Ground(params IReadOnlyList<Land> lands) : Component
{
    public const uint AllAreas = uint.MaxValue;

    public IReadOnlyList<Land> Lands => lands;

    /// <summary>Lakes, which are cut out of all lands.</summary>
    public IReadOnlyList<Outline> Holes { get; init; } = [];

    /// <summary>Returns the height of the ground at a place (x, z). Without it the ground is as high as the object.</summary>
    public Func<Vector2, float>? Height { get; init; }

    public float HeightAt(Vector2 place) => Height?.Invoke(place) ?? Transform.Position.Y;
}

/// <summary>A piece of ground and the areas to which it belongs, one bit for each. Agents can walk from one land to another where these overlap by at least a metre.</summary>
public sealed record Land(Outline Outline, uint Areas = Ground.AllAreas);

/// <summary>Planks over ground or water: while they are live, people walk on top of this shape. It only raises them, so there has to be a <see cref="Land"/> below, even over water.</summary>
public sealed class Deck(Shape shape) : Collider(shape);
