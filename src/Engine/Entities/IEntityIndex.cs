namespace Keepshore.Engine.Entities;

/// <summary>Finds entities by a key; a context keeps its indices by number.</summary>
public interface IEntityIndex;
