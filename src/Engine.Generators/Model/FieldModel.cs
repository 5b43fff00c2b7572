/*
 * Describes a component's field; its name must not be empty, because both spellings read the first
 * character.
 */
namespace Keepshore.Engine.Generators.Model;

internal sealed record FieldModel(string Name, string Type, bool IsList, IndexKind Index)
{
    public string Capital => char.ToUpperInvariant(Name[0]) + Name.Substring(1);

    public string Lower => char.ToLowerInvariant(Name[0]) + Name.Substring(1);
}
