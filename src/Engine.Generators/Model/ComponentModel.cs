namespace Keepshore.Engine.Generators.Model;

/// <summary>What the marks on a component class say.</summary>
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

/// <summary>A public field of a component, as the accessors name it.</summary>
internal sealed record FieldModel(string Name, string Type, bool IsList, IndexKind Index)
{
    public string Capital => char.ToUpperInvariant(Name[0]) + Name.Substring(1);

    public string Lower => char.ToLowerInvariant(Name[0]) + Name.Substring(1);
}

/// <summary>How entities are found by a field.</summary>
internal enum IndexKind { None, Many, Primary }

/// <summary>A component's place in one context, and those of its listeners.</summary>
internal sealed record MembershipModel(string Context, string Namespace, int Index, EquatableArray<int> Listeners);

/// <summary>Something that others may subscribe to.</summary>
internal sealed record EventModel(bool IsAny, bool IsRemoved, int Order);
