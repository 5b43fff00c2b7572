namespace Keepshore.Engine.Behaviour;

/// <summary>A value that tasks read and write by reference. A task that takes one can also be given a plain value.</summary>
public sealed class Variable<T>
{
    public T Value { get; set; } = default!;

    public static implicit operator Variable<T>(T value) => new() { Value = value };
}
