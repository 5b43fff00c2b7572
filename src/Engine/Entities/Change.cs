namespace Keepshore.Engine.Entities;

/// <summary>What a collector waits for. A replaced component counts as added, equal or not.</summary>
public enum Change { Added, Removed }
