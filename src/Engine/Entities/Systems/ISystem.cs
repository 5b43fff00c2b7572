namespace Keepshore.Engine.Entities.Systems;

/// <summary>Something that works on entities; further interfaces say when.</summary>
public interface ISystem;
