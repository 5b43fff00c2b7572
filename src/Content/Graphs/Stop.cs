using System.Numerics;

namespace Keepshore.Content.Graphs;

/// <summary>Where somebody stands for a while on his way.</summary>
/// <param name="Yaw">Where he looks.</param>
/// <param name="Doing">The flag of his animator for what he does there.</param>
public sealed record Stop(Vector3 Place, float Yaw, float Seconds, string Doing = "");
