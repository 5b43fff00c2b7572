using System.Numerics;

namespace Keepshore.Game.Economy;

/// <summary>Knows all that can be gathered in the level.</summary>
public interface ICollectedResourceController
{
    CollectedResource? GetNearestMiningResource(Vector3 position);

    /// <summary>Those in a cone, in degrees from edge to edge. The list is good until the next call.</summary>
    IReadOnlyList<CollectedResource> GetNearestMiningResourcesByAngleRange(Vector3 position, Vector3 forward, float range, float angleRange);
}
