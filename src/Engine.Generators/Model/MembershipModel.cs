namespace Keepshore.Engine.Generators.Model;

/// <summary>A component's place in one context, and those of its listeners.</summary>
internal sealed record MembershipModel(string Context, string Namespace, int Index, EquatableArray<int> Listeners);
