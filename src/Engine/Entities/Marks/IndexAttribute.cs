namespace Keepshore.Engine.Entities.Marks;

/// <summary>Entities are found by this field's value.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class IndexAttribute : Attribute;

/// <summary>The one entity that has this field's value is found by it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PrimaryIndexAttribute : Attribute;
