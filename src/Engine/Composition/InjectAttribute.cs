namespace Keepshore.Engine.Composition;

/// <summary>Marks a field or property that gets a service after the object was made.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class InjectAttribute : Attribute;
