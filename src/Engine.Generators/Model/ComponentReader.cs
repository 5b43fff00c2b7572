/*
 * Turns the symbol of a class into a ComponentModel, which describes it by names, numbers and
 * flags for the checks and writers. Read first looks for context attributes and gives up without
 * them, then gathers fields, events and conditions through the helpers below. Invalid input is not
 * reported here but recorded, as IsUsable or an index of -1, so that ComponentCheck can report it.
 */
using Microsoft.CodeAnalysis;

namespace Keepshore.Engine.Generators.Model;

/// <summary>Reads component classes with their attributes.</summary>
internal static class ComponentReader
{
    /// <summary>
    /// Attributes and interfaces are recognised by their full names as text, so these must change
    /// along with the namespaces of the engine.
    /// </summary>
    private const string EntitiesPrefix = "Keepshore.Engine.Entities.";
    private const string AttributesPrefix = EntitiesPrefix + "Attributes.";
    private const string Ending = "Component";

    /// <summary>
    /// Keeps the question mark of nullable reference types, which the fully qualified format alone
    /// leaves out.
    /// </summary>
    private static readonly SymbolDisplayFormat TypeFormat = SymbolDisplayFormat.FullyQualifiedFormat
        .AddMiscellaneousOptions(SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier);

    /// <summary>Returns null for a class without the attribute of a context.</summary>
    public static ComponentModel? Read(INamedTypeSymbol type, Location location)
    {
        var attributes = type.GetAttributes();
        var contexts = attributes.Where(IsContext).Select(ReadMembership).ToArray();
        if (contexts.Length == 0)
            return null;
        return new ComponentModel(
            type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat),
            type.Name.EndsWith(Ending, StringComparison.Ordinal) ? type.Name.Substring(0, type.Name.Length - Ending.Length) : type.Name,
            new EquatableArray<FieldModel>(FieldsOf(type).Select(ReadField)),
            new EquatableArray<MembershipModel>(contexts),
            new EquatableArray<EventModel>(attributes.Where(attribute => Is(attribute, "EventAttribute")).Select(ReadEvent)),
            attributes.Any(attribute => Is(attribute, "UniqueAttribute")),
            attributes.Any(attribute => Is(attribute, "CleanupAttribute")),
            IsUsable(type),
            Place.Of(location));
    }

    /// <summary>
    /// Matches only attributes that derive directly from ContextAttribute, so each context is known
    /// by its own attribute class.
    /// </summary>
    private static bool IsContext(AttributeData attribute) => attribute.AttributeClass?.BaseType?.ToDisplayString() == AttributesPrefix + "ContextAttribute";

    private static bool Is(AttributeData attribute, string name) => attribute.AttributeClass?.ToDisplayString() == AttributesPrefix + name;

    /// <summary>
    /// A constructor that the compiler supplies counts too, and the interface may come from a base
    /// class.
    /// </summary>
    private static bool IsUsable(INamedTypeSymbol type)
        => type is { IsAbstract: false, IsGenericType: false, ContainingType: null }
            && type.AllInterfaces.Any(i => i.ToDisplayString() == EntitiesPrefix + "IEntityComponent")
            && type.InstanceConstructors.Any(c => c.Parameters.Length == 0 && c.DeclaredAccessibility == Accessibility.Public);

    /// <summary>
    /// The attribute class names the context: GameAttribute gives Game. Its name must end in
    /// Attribute, since that length is cut off unchecked.
    /// </summary>
    private static MembershipModel ReadMembership(AttributeData attribute)
    {
        var kind = attribute.AttributeClass!;
        string name = kind.Name.Substring(0, kind.Name.Length - nameof(Attribute).Length);
        var values = attribute.ConstructorArguments;
        // Without a number the index is -1, which fills no place in the table, so the context
        // check finds a gap.
        int index = values.Length > 0 && values[0].Value is int given ? given : -1;
        var listeners = values.Length > 1 && values[1].Kind == TypedConstantKind.Array ? values[1].Values.Select(v => v.Value).OfType<int>() : [];
        return new MembershipModel(name, kind.ContainingNamespace.ToDisplayString(), index, new EquatableArray<int>(listeners));
    }

    private static EventModel ReadEvent(AttributeData attribute)
    {
        // Enum arguments arrive as their underlying numbers, and missing ones count as 0. The
        // values 1, 0, 5 mean any entity, addition, order 5.
        int[] values = [.. attribute.ConstructorArguments.Select(value => value.Value).OfType<int>()];
        // 1 is EventTarget.Any and Change.Removed. The generator can't refer to the types of the program.
        return new EventModel(values.ElementAtOrDefault(0) == 1, values.ElementAtOrDefault(1) == 1, values.ElementAtOrDefault(2));
    }

    /// <summary>
    /// Puts inherited fields before the class's own. The recursion ends at object, which has a
    /// special type.
    /// </summary>
    private static IEnumerable<IFieldSymbol> FieldsOf(INamedTypeSymbol type)
    {
        var inherited = type.BaseType is { SpecialType: SpecialType.None } above ? FieldsOf(above) : [];
        return inherited.Concat(type.GetMembers().OfType<IFieldSymbol>()
            .Where(field => field is { IsStatic: false, IsConst: false, DeclaredAccessibility: Accessibility.Public }));
    }

    private static FieldModel ReadField(IFieldSymbol field)
    {
        var attributes = field.GetAttributes();
        // If a field has both attributes, IndexAttribute wins.
        var index = attributes.Any(attribute => Is(attribute, "IndexAttribute")) ? IndexKind.Many
            : attributes.Any(attribute => Is(attribute, "PrimaryIndexAttribute")) ? IndexKind.Primary : IndexKind.None;
        // The original definition turns List<int> into List<T>, so one comparison covers all
        // element types. Interfaces such as IList<T> don't count.
        bool isList = field.Type.OriginalDefinition.ToDisplayString() == "System.Collections.Generic.List<T>";
        return new FieldModel(field.Name, field.Type.ToDisplayString(TypeFormat), isList, index);
    }
}
