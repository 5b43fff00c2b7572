namespace Keepshore.Engine.Generators.Model;

/// <summary>What a component class and its attributes declare.</summary>
/// <param name="Stem">Name of the class without the ending "Component".</param>
/// <param name="IsCleanup">Whether entities that have it are destroyed in the cleanup phase of each step.</param>
/// <param name="IsUsable">Whether the class meets the conditions for a component. If not, the build fails.</param>
internal sealed record ComponentModel(
    string Type,
    string Stem,
    EquatableArray<FieldModel> Fields,
    EquatableArray<MembershipModel> Contexts,
    EquatableArray<EventModel> Events,
    bool IsUnique,
    bool IsCleanup,
    bool IsUsable,
    Place Place)
{
    public bool IsFlag => Fields.Count == 0;
}

/// <summary>A public field of a component, with its names in the accessors.</summary>
internal sealed record FieldModel(string Name, string Type, bool IsList, IndexKind Index)
{
    public string Capital => char.ToUpperInvariant(Name[0]) + Name.Substring(1);
    public string Lower => char.ToLowerInvariant(Name[0]) + Name.Substring(1);
}

/// <summary>The kind of index that finds entities by a field.</summary>
internal enum IndexKind { None, Many, Primary }

/// <summary>A component's index in one context, and those of its listeners.</summary>
internal sealed record MembershipModel(string Context, string Namespace, int Index, EquatableArray<int> Listeners);

/// <summary>The addition or removal of a component, to which others may subscribe.</summary>
/// <param name="IsAny">Whether subscribers hear of all entities, not only of the one to which they subscribed.</param>
/// <param name="Order">Lower orders are notified first.</param>
internal sealed record EventModel(bool IsAny, bool IsRemoval, int Order);
