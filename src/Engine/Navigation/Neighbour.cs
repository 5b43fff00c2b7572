using System.Numerics;

namespace Keepshore.Engine.Navigation;

/// <summary>How one agent sees another in a step.</summary>
/// <param name="Way">From the one to the other.</param>
/// <param name="Reach">The sum of both radii.</param>
/// <param name="Share">Which part of the effort the one makes, from 0 to 1.</param>
internal readonly record struct Neighbour(Vector2 Way, Vector2 Motion, float Reach, float Share);
