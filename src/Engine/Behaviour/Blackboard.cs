namespace Keepshore.Engine.Behaviour;

/// <summary>The named variables of one owner. They can be written before its graph runs, and keep their values when it stops.</summary>
public sealed class Blackboard
{
    private readonly Dictionary<string, object> _variables = [];

    /// <summary>Returns the variable of this name, and creates it on first use.</summary>
    public Variable<T> Get<T>(string name)
    {
        object known = _variables.GetOrAdd(name, static _ => new Variable<T>());
        return known as Variable<T>
            ?? throw new InvalidOperationException($"{name} holds {known.GetType().GenericTypeArguments[0].Name}, not {typeof(T).Name}");
    }
}

/// <summary>A value that tasks read and write by reference. A plain value converts to it implicitly.</summary>
public sealed class Variable<T>
{
    public T Value { get; set; } = default!;

    public static implicit operator Variable<T>(T value) => new() { Value = value };
}
