using Newtonsoft.Json;

namespace Keepshore.Game.Battle;

/// <summary>One kind of buff. Its variables are an object as text, read when they are first asked for.</summary>
public sealed class BuffVo
{
    private object? _variables;

    public EBuffType type;

    /// <summary>A new one takes the place of one that runs.</summary>
    public bool isUnique;
    public string variables = "";

    public T GetVariables<T>() where T : class => (T)(_variables ??= JsonConvert.DeserializeObject<T>(variables) ?? throw new JsonException($"{type} has no variables"));
}
