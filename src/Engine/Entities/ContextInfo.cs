namespace Keepshore.Engine.Entities;

/// <summary>The name of a context and its components, by index.</summary>
public sealed record ContextInfo(string Name, IReadOnlyList<string> ComponentNames, IReadOnlyList<Type> ComponentTypes);
