using System.Globalization;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Json;

/// <summary>Writes the values of records in the save. A collection that is null writes nothing, not even its key.</summary>
public static class ToJsonExtension
{
    public static void ToJson(this string? value, string name, JsonWriter writer)
    {
        writer.WritePropertyName(name);
        writer.WriteValue(value);
    }

    public static void ToJson(this float? value, string name, JsonWriter writer)
    {
        writer.WritePropertyName(name);
        writer.WriteValue(value);
    }

    public static void ToJson<T>(this T value, string name, JsonWriter writer) where T : struct
    {
        writer.WritePropertyName(name);
        Plain(value, writer);
    }

    public static void ToJson(this List<string>? values, string name, JsonWriter writer)
        => Array(values, name, writer, static (value, to) => to.WriteValue(value));

    public static void ToJson<T>(this List<T>? values, string name, JsonWriter writer) where T : struct
        => Array(values, name, writer, Plain);

    public static void ToJson<TKey, TValue>(this Dictionary<TKey, TValue>? map, string name, JsonWriter writer) where TKey : struct where TValue : struct
        => Map(map, name, writer, Plain);

    public static void ToJsonStringKey<TValue>(this Dictionary<string, TValue>? map, string name, JsonWriter writer) where TValue : struct
        => Map(map, name, writer, Plain);

    public static void ToJsonIntKeyString(this Dictionary<int, string>? map, string name, JsonWriter writer)
        => Map(map, name, writer, static (value, to) => to.WriteValue(value));

    public static void ToJsonStringKeyClass<T>(this Dictionary<string, T>? map, string name, JsonWriter writer) where T : IToJsonWithOutObject
        => Map(map, name, writer, Record);

    public static void ToJsonIntKeyClass<T>(this Dictionary<int, T>? map, string name, JsonWriter writer) where T : IToJsonWithOutObject
        => Map(map, name, writer, Record);

    public static void ToJsonAsList<T>(this List<T>? records, string name, JsonWriter writer) where T : IToJsonWithOutObject
        => Array(records, name, writer, Record);

    public static void ToJsonAsArray<T>(this IEnumerable<T>? records, string name, JsonWriter writer) where T : IToJsonWithOutObject
        => Array(records, name, writer, Record);

    public static void ToJsonStringKeyDictionaryStringKey<T>(this Dictionary<string, Dictionary<string, T>>? map, string name, JsonWriter writer) where T : struct
        => Map(map, name, writer, static (inner, to) => Entries(inner, to, Plain));

    public static void ToJsonStringKeyDictionaryStringKeyList<T>(this Dictionary<string, List<T>>? map, string name, JsonWriter writer) where T : IToJsonWithOutObject
        => Map(map, name, writer, static (inner, to) => Items(inner, to, Record));

    private static void Array<T>(IEnumerable<T>? values, string name, JsonWriter writer, Action<T, JsonWriter> write)
    {
        if (values is null)
            return;
        writer.WritePropertyName(name);
        Items(values, writer, write);
    }

    private static void Map<TKey, TValue>(Dictionary<TKey, TValue>? map, string name, JsonWriter writer, Action<TValue, JsonWriter> write) where TKey : notnull
    {
        if (map is null)
            return;
        writer.WritePropertyName(name);
        Entries(map, writer, write);
    }

    private static void Items<T>(IEnumerable<T> values, JsonWriter writer, Action<T, JsonWriter> write)
    {
        writer.WriteStartArray();
        foreach (var value in values)
            write(value, writer);
        writer.WriteEndArray();
    }

    private static void Entries<TKey, TValue>(Dictionary<TKey, TValue> map, JsonWriter writer, Action<TValue, JsonWriter> write) where TKey : notnull
    {
        writer.WriteStartObject();
        foreach (var (key, value) in map)
        {
            writer.WritePropertyName(Convert.ToString(key, CultureInfo.InvariantCulture)!);
            write(value, writer);
        }
        writer.WriteEndObject();
    }

    private static void Record<T>(T record, JsonWriter writer) where T : IToJsonWithOutObject
    {
        writer.WriteStartObject();
        record.ToJsonWithOutObject(writer);
        writer.WriteEndObject();
    }

    private static void Plain<T>(T value, JsonWriter writer) where T : struct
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

/// <summary>Writes a key with an object as its value.</summary>
public interface IToJsonObject
{
    void ToJsonObject(string name, JsonWriter writer);
}

/// <summary>Writes only its members. The caller opens and closes the object.</summary>
public interface IToJsonWithOutObject
{
    void ToJsonWithOutObject(JsonWriter writer);
}
