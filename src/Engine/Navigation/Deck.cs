using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>Planks over ground or water: who walks there stands on top of this shape while it is live.</summary>
public sealed class Deck(Shape shape) : Collider(shape);
