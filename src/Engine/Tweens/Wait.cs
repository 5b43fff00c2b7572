namespace Keepshore.Engine.Tweens;

/// <summary>What a routine waits for before it goes on.</summary>
public readonly record struct Wait
{
    /// <summary>The next step.</summary>
    public static readonly Wait Step;

    internal float Left { get; private init; }

    internal bool IsRealTime { get; private init; }

    internal Func<bool>? Condition { get; private init; }

    public static Wait Seconds(float seconds) => new() { Left = seconds };

    /// <summary>Goes on while game time stands still.</summary>
    public static Wait RealSeconds(float seconds) => new() { Left = seconds, IsRealTime = true };

    /// <summary>Asked once in each step, from the next one on.</summary>
    public static Wait Until(Func<bool> condition) => new() { Condition = condition };
}
