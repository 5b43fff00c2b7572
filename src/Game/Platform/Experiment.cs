namespace Keepshore.Game.Platform;

/// <summary>What a designer or tester tries out in a run with the debug tools.</summary>
public sealed record Experiment
{
    /// <summary>The text of a file whose settings and tables replace the shipped ones; null for none.</summary>
    public string? Remote { get; init; }

    /// <summary>Settings by their names. They override all tables.</summary>
    public IReadOnlyList<(string Name, string Value)> Settings { get; init; } = [];
}
