using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>What a level's people walk on. The newest one that is live counts; its lands are laid out in the world.</summary>
public sealed class Ground(params IReadOnlyList<Land> lands) : Component
{
    public const uint AllAreas = uint.MaxValue;

    public IReadOnlyList<Land> Lands => lands;

    /// <summary>Lakes and chasms, cut out of all lands.</summary>
    public IReadOnlyList<Outline> Holes { get; init; } = [];

    /// <summary>How high the ground lies at a place (x, z); everywhere as high as the object if left out.</summary>
    public Func<Vector2, float>? Height { get; init; }

    public float HeightAt(Vector2 place) => Height?.Invoke(place) ?? Transform.Position.Y;
}

/// <summary>A piece of ground and who may walk on it, one bit for each area. Lands that overlap by a metre or more are joined.</summary>
public sealed record Land(Outline Outline, uint Areas = Ground.AllAreas);

/// <summary>Planks over ground or water: who walks there stands on top of this shape while it is live.</summary>
public sealed class Deck(Shape shape) : Collider(shape);
