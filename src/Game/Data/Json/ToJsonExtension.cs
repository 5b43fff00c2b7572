/*
 * Turns values, lists and maps into properties of the JSON object that the caller has already
 * opened on the writer. The public methods for collections only choose how one element is written,
 * and pass that choice to WriteArray or WriteMap, which handle null and the key. WriteItems and
 * WriteEntries then write the brackets and go through the elements. For a record, WriteRecord
 * calls its ToJsonWithOutObject, which can use these extensions again for its own members, so the
 * nesting of the text follows the nesting of the records.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Json;

/// <summary>Writes the values of records in the save. A collection that is null writes nothing, not even its key.</summary>
public static class ToJsonExtension
{
    public static void ToJsonObject(this IToJsonObject record, string name, JsonWriter writer)
    {
        writer.WritePropertyName(name);
        WriteRecord(record, writer);
    }

    /// <summary>
    /// Unlike a null collection, a null text keeps its key and is written as null.
    /// </summary>
    public static void ToJson(this string? value, string name, JsonWriter writer)
    {
        writer.WritePropertyName(name);
        writer.WriteValue(value);
    }

    /// <summary>
    /// A nullable number doesn't meet the struct constraint of the generic overload, so it has its
    /// own. Null is written as null, under its key.
    /// </summary>
    public static void ToJson(this float? value, string name, JsonWriter writer)
    {
        writer.WritePropertyName(name);
        writer.WriteValue(value);
    }

    /// <summary>
    /// Takes enums and the simple types that JsonWriter can write, such as numbers, bool and
    /// DateTime. The writer throws for a struct of another kind. An amount of 50 named Amount
    /// becomes "Amount":50.
    /// </summary>
    public static void ToJson<T>(this T value, string name, JsonWriter writer) where T : struct
    {
        writer.WritePropertyName(name);
        WritePlainValue(value, writer);
    }

    /// <summary>
    /// Text is a class, so the overload for lists of structs can't accept it.
    /// </summary>
    public static void ToJson(this List<string>? values, string name, JsonWriter writer)
        => WriteArray(values, name, writer, static (value, to) => to.WriteValue(value));

    public static void ToJson<T>(this List<T>? values, string name, JsonWriter writer) where T : struct
        => WriteArray(values, name, writer, WritePlainValue);

    public static void ToJson<TKey, TValue>(this Dictionary<TKey, TValue>? map, string name, JsonWriter writer) where TKey : struct where TValue : struct
        => WriteMap(map, name, writer, WritePlainValue);

    public static void ToJsonStringKey<TValue>(this Dictionary<string, TValue>? map, string name, JsonWriter writer) where TValue : struct
        => WriteMap(map, name, writer, WritePlainValue);

    public static void ToJsonIntKeyString(this Dictionary<int, string>? map, string name, JsonWriter writer)
        => WriteMap(map, name, writer, static (value, to) => to.WriteValue(value));

    public static void ToJsonStringKeyClass<T>(this Dictionary<string, T>? map, string name, JsonWriter writer) where T : IToJsonWithOutObject
        => WriteMap(map, name, writer, WriteRecord);

    public static void ToJsonIntKeyClass<T>(this Dictionary<int, T>? map, string name, JsonWriter writer) where T : IToJsonWithOutObject
        => WriteMap(map, name, writer, WriteRecord);

    public static void ToJsonAsList<T>(this List<T>? records, string name, JsonWriter writer) where T : IToJsonWithOutObject
        => WriteArray(records, name, writer, WriteRecord);

    public static void ToJsonAsArray<T>(this IEnumerable<T>? records, string name, JsonWriter writer) where T : IToJsonWithOutObject
        => WriteArray(records, name, writer, WriteRecord);

    /// <summary>
    /// Writes an object within an object: the key a with an inner entry b of 1 becomes
    /// {"a":{"b":1}} under the name. Only the outer map may be null, since the inner ones go
    /// straight to WriteEntries, which has no check.
    /// </summary>
    public static void ToJsonStringKeyDictionaryStringKey<T>(
        this Dictionary<string, Dictionary<string, T>>? map, string name, JsonWriter writer) where T : struct
        => WriteMap(map, name, writer, static (inner, to) => WriteEntries(inner, to, WritePlainValue));

    /// <summary>Writes a list of records for each key. There is only one dictionary, although the name suggests two.</summary>
    public static void ToJsonStringKeyDictionaryStringKeyList<T>(this Dictionary<string, List<T>>? map, string name, JsonWriter writer) where T
        : IToJsonWithOutObject
        => WriteMap(map, name, writer, static (inner, to) => WriteItems(inner, to, WriteRecord));

    private static void WriteArray<T>(IEnumerable<T>? values, string name, JsonWriter writer, Action<T, JsonWriter> write)
    {
        // The check comes before the key, because a key without a value would make the JSON
        // invalid. An empty collection passes it and is written as [].
        if (values is null)
            return;
        writer.WritePropertyName(name);
        WriteItems(values, writer, write);
    }

    private static void WriteMap<TKey, TValue>(
        Dictionary<TKey, TValue>? map, string name, JsonWriter writer, Action<TValue, JsonWriter> write) where TKey : notnull
    {
        if (map is null)
            return;
        writer.WritePropertyName(name);
        WriteEntries(map, writer, write);
    }

    /// <summary>
    /// Writes no key, so that it also serves lists that are themselves values of a map.
    /// </summary>
    private static void WriteItems<T>(IEnumerable<T> values, JsonWriter writer, Action<T, JsonWriter> write)
    {
        writer.WriteStartArray();
        foreach (var value in values)
            write(value, writer);
        writer.WriteEndArray();
    }

    private static void WriteEntries<TKey, TValue>(Dictionary<TKey, TValue> map, JsonWriter writer, Action<TValue, JsonWriter> write) where TKey : notnull
    {
        writer.WriteStartObject();
        foreach (var (key, value) in map)
        {
            // JSON keys are text, so the number 7 becomes "7". The invariant culture keeps the
            // text independent of the player's system settings.
            writer.WritePropertyName(Convert.ToString(key, CultureInfo.InvariantCulture)!);
            write(value, writer);
        }
        writer.WriteEndObject();
    }

    /// <summary>
    /// The braces are written here because the record writes only its members. The record must not
    /// be null.
    /// </summary>
    private static void WriteRecord<T>(T record, JsonWriter writer) where T : IToJsonWithOutObject
    {
        writer.WriteStartObject();
        record.ToJsonWithOutObject(writer);
        writer.WriteEndObject();
    }

    private static void WritePlainValue<T>(T value, JsonWriter writer) where T : struct
    {
        // The names of enumeration values may change, but not their numbers.
        if (value is Enum)
            writer.WriteValue(Convert.ToInt64(value, CultureInfo.InvariantCulture));
        else
            writer.WriteValue(value);
    }
}

/// <summary>Serializes itself to a complete text.</summary>
public interface IToJson
{
    string ToJson();
}

/// <summary>Writes only its members. The caller opens and closes the object.</summary>
public interface IToJsonWithOutObject
{
    /// <summary>
    /// Has to write complete pairs of key and value, since the writer stands inside an open object.
    /// </summary>
    void ToJsonWithOutObject(JsonWriter writer);
}

/// <summary>A record that stands under a key of its own, not in a list or a map.</summary>
public interface IToJsonObject : IToJsonWithOutObject;
