using System.Numerics;
using Keepshore.Game.Characters;
using R3;

namespace Keepshore.Game.Economy;

/// <summary>Knows all that can be gathered in the level.</summary>
public interface ICollectedResourceController
{
    /// <summary>Tells what has grown back.</summary>
    Observable<CollectedResource> OnRepair { get; }

    CollectedResource? GetNearestMiningResource(Vector3 position);

    /// <summary>The nearest that yields this currency to the character, or one that will when it has grown back.</summary>
    CollectedResource? GetNearestMiningResourceByType(Vector3 position, string currencyId, CharacterView character);

    /// <summary>Those in a cone, in degrees from edge to edge. The list is good until the next call.</summary>
    IReadOnlyList<CollectedResource> GetNearestMiningResourcesByAngleRange(Vector3 position, Vector3 forward, float range, float angleRange);

    /// <summary>Clears away everything that never grows back, for good.</summary>
    void DestroyAllNonRepairCollectedResources();
}
