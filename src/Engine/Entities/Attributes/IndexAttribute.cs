namespace Keepshore.Engine.Entities.Attributes;

/// <summary>Makes entities searchable by this field's value.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class IndexAttribute : Attribute;

/// <summary>Makes entities searchable by this field's value, which is unique.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PrimaryIndexAttribute : Attribute;
