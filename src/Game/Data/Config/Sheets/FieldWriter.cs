/*
 * Parses a text by the type of a public instance field and stores the result there through
 * reflection.
 */
using System.Reflection;
using Keepshore.Engine.Logging;

namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>Writes texts into fields, each read for the field's type.</summary>
public sealed class FieldWriter(Log log)
{
    public static FieldInfo[] FieldsOf(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public);

    public void Write(object target, FieldInfo field, string? text)
    {
        object? value = Utilities.Parse(text, field.FieldType, out bool error);
        if (error && field.FieldType == typeof(int))
            log.Warning($"Error at parsing '{text}' to Integer");
        // Runs after a failed parse too, so the field's former value is replaced by whatever Parse
        // returned; only int fields log a warning first.
        field.SetValue(target, value);
    }
}
