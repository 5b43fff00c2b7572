namespace Keepshore.Engine.Entities.Marks;

/// <summary>Entities are found by this field's value.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class IndexAttribute : Attribute;
