/*
 * Fills a whole save document by reflection, sends it through GameDataConverter and compares the
 * result with what was written. CreateValue, CreateInstance and Fill call one another until each
 * branch ends in a simple value. The comparison uses Newtonsoft's own view of both objects, which
 * doesn't depend on the converter, so a field that the converter forgets appears as a difference.
 * A new field of a supported type is covered without a change here.
 */
using System.Collections;
using System.Reflection;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Keepshore.Game.Tests.Data;

/// <summary>The records of the save write each field by hand, so one could be forgotten.</summary>
public sealed class SaveRecordTests
{
    /// <summary>
    /// Counts the values made and numbers them, so that two swapped numbers, texts or dates are
    /// noticed.
    /// </summary>
    private int _valueCount;

    [Fact]
    public void EveryFieldOfTheSaveIsWrittenAndRead()
    {
        var document = (GameDataVo)CreateValue(typeof(GameDataVo));
        var read = new GameDataConverter().FromBytes(new GameDataConverter().ToBytes(document));
        // Fewer values would mean that this test misses fields.
        Assert.True(_valueCount > 200);
        Assert.Empty(Differences(JToken.FromObject(document), JToken.FromObject(read)));
    }

    /// <summary>
    /// Walks the simple values of the written tree and looks up the same path in the other. A
    /// missing path gives null and counts as different, but a value that exists only in the read
    /// tree isn't reported.
    /// </summary>
    private static IEnumerable<string> Differences(JToken written, JToken read)
        => written.SelectTokens("$..*").OfType<JValue>().Where(value => !JToken.DeepEquals(value, read.SelectToken(value.Path)))
            .Select(value => $"{value.Path}: {value} {read.SelectToken(value.Path)}");

    private object CreateValue(Type type)
    {
        // A nullable type gets a value of its inner type, since null would look the same as a
        // forgotten field.
        type = Nullable.GetUnderlyingType(type) ?? type;
        int number = ++_valueCount;
        if (type == typeof(string))
            return $"text {number}";
        if (type == typeof(bool))
            return true;
        if (type == typeof(DateTime))
            return new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddSeconds(number);
        // The last value is taken because the first is often the default, which a forgotten field
        // would hold too.
        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(Enum.GetValues(type).Length - 1)!;
        // ChangeType throws on overflow, for example for a byte once the number has passed 255.
        if (type.IsPrimitive)
            return Convert.ChangeType(number, type);
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 1);
            array.SetValue(CreateValue(type.GetElementType()!), 0);
            return array;
        }
        object made = CreateInstance(type);
        // One entry is enough to show that a collection is handled. The generic arguments are read
        // from the type itself, so a class that merely derives from a list or dictionary would
        // fail here.
        if (made is IDictionary map)
            map.Add(CreateValue(type.GetGenericArguments()[0]), CreateValue(type.GetGenericArguments()[1]));
        else if (made is IList list)
            list.Add(CreateValue(type.GetGenericArguments()[0]));
        else
            Fill(made);
        return made;
    }

    /// <summary>
    /// Takes the constructor with the fewest parameters and makes its arguments with CreateValue. A
    /// struct that declares no constructor has none to find and goes through Activator.
    /// </summary>
    private object CreateInstance(Type type)
    {
        var constructor = type.GetConstructors(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .MinBy(constructor => constructor.GetParameters().Length);
        return constructor is null ? Activator.CreateInstance(type)!
            : constructor.Invoke([.. constructor.GetParameters().Select(parameter => CreateValue(parameter.ParameterType))]);
    }

    /// <summary>
    /// Sets what can be assigned and isn't ignored by JSON. A record that contains its own type
    /// would recurse without end.
    /// </summary>
    private void Fill(object record)
    {
        foreach (var field in record.GetType().GetFields()
            .Where(field => !field.IsStatic && !field.IsInitOnly && !field.IsDefined(typeof(JsonIgnoreAttribute))))
            field.SetValue(record, CreateValue(field.FieldType));
        foreach (var property in record.GetType().GetProperties().Where(property => property.CanWrite && !property.IsDefined(typeof(JsonIgnoreAttribute))))
            property.SetValue(record, CreateValue(property.PropertyType));
    }
}
