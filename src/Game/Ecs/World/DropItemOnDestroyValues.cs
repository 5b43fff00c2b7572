using System.Numerics;
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.World;

/// <summary>What lies on the ground when the object is gone.</summary>
public sealed class DropItemOnDestroyValues
{
    public CurrencyAmount[] currencies = [];

    /// <summary>Most pieces for one currency; 0 drops each as one piece.</summary>
    public int maxInDrop;
    public Vector3 spawnOffset;
    public float randomRadius = .3f;
}
