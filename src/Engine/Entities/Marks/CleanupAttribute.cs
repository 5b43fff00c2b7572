namespace Keepshore.Engine.Entities.Marks;

/// <summary>Entities that have the component are destroyed at the end of the step.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class CleanupAttribute : Attribute;
