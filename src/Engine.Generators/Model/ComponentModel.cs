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
