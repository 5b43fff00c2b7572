using System.Numerics;

namespace Keepshore.Engine.Solids;

/// <summary>The room that something takes at the most, whichever way it is turned.</summary>
public readonly record struct Ball(Vector3 Centre, float Radius);
