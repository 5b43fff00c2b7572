namespace Keepshore.Engine.Entities.Marks;

/// <summary>The component's accessors belong to no interface of their own.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class NoInterfaceAttribute : Attribute;
