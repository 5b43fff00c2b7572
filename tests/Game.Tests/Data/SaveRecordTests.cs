using System.Collections;
using System.Reflection;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.Save;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Keepshore.Game.Tests.Data;

/// <summary>Records write each field by hand. This test gives every field a unique value, which must survive writing and reading.</summary>
public sealed class SaveRecordTests
{
    private int _last;

    [Fact]
    public void EveryFieldOfTheSaveIsWrittenAndRead()
    {
        var document = (GameDataVo)Value(typeof(GameDataVo));
        var read = new GameDataConverter().FromBytes(new GameDataConverter().ToBytes(document));
        Assert.True(_last > 200);
        Assert.Empty(Differences(JToken.FromObject(document), JToken.FromObject(read)));
    }

    private static IEnumerable<string> Differences(JToken written, JToken read)
        => written.SelectTokens("$..*").OfType<JValue>().Where(value => !JToken.DeepEquals(value, read.SelectToken(value.Path))).Select(value => $"{value.Path}: {value} {read.SelectToken(value.Path)}");

    private object Value(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        int number = ++_last;
        if (type == typeof(string))
            return $"text {number}";
        if (type == typeof(bool))
            return true;
        if (type == typeof(DateTime))
            return new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddSeconds(number);
        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(Enum.GetValues(type).Length - 1)!;
        if (type.IsPrimitive)
            return Convert.ChangeType(number, type);
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 1);
            array.SetValue(Value(type.GetElementType()!), 0);
            return array;
        }
        object made = Make(type);
        if (made is IDictionary map)
            map.Add(Value(type.GetGenericArguments()[0]), Value(type.GetGenericArguments()[1]));
        else if (made is IList list)
            list.Add(Value(type.GetGenericArguments()[0]));
        else
            Fill(made);
        return made;
    }

    /// <summary>Creates an instance like the JSON converter, with the shortest constructor.</summary>
    private object Make(Type type)
    {
        var constructor = type.GetConstructors(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).MinBy(constructor => constructor.GetParameters().Length);
        return constructor is null ? Activator.CreateInstance(type)! : constructor.Invoke([.. constructor.GetParameters().Select(parameter => Value(parameter.ParameterType))]);
    }

    private void Fill(object record)
    {
        foreach (var field in record.GetType().GetFields().Where(field => !field.IsStatic && !field.IsInitOnly && !field.IsDefined(typeof(JsonIgnoreAttribute))))
            field.SetValue(record, Value(field.FieldType));
        foreach (var property in record.GetType().GetProperties().Where(property => property.CanWrite && !property.IsDefined(typeof(JsonIgnoreAttribute))))
            property.SetValue(record, Value(property.PropertyType));
    }
}
