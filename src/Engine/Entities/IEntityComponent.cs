namespace Keepshore.Engine.Entities;

/// <summary>A piece of state that an entity has or has not. Marks on the class name its contexts.</summary>
public interface IEntityComponent;
