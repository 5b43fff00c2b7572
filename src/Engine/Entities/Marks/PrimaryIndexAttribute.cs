namespace Keepshore.Engine.Entities.Marks;

/// <summary>The one entity that has this field's value is found by it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PrimaryIndexAttribute : Attribute;
