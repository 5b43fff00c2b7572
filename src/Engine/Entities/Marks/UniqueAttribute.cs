namespace Keepshore.Engine.Entities.Marks;

/// <summary>The context answers for the one entity that has the component.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class UniqueAttribute : Attribute;
