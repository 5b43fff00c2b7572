namespace Keepshore.Engine.Behaviour;

/// <summary>
/// A value that tasks read and write by reference. A task that takes one can also be given a plain value.
/// </summary>
public sealed class Variable<T> : IVariable
{
    private T _value = default!;

    public T Value
    {
        get => _value;
        set
        {
            _value = value;
            IsSet = true;
        }
    }

    /// <summary>False until somebody writes it.</summary>
    public bool IsSet { get; private set; }

    public static implicit operator Variable<T>(T value) => new() { Value = value };
}
