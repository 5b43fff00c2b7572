namespace Keepshore.Playtest.Players;

/// <summary>What a simulated player does, and the good that he does it for.</summary>
public readonly record struct Activity(ActivityKind Kind, string Good = "")
{
    public override string ToString() => Good.Length > 0 ? $"{Kind} {Good}" : $"{Kind}";
}

public enum ActivityKind
{
    Waits,

    /// <summary>Works by hand on what yields a good.</summary>
    Gathers,

    /// <summary>Empties a pile.</summary>
    Collects,

    /// <summary>Brings a machine its input.</summary>
    Supplies,
    Crafts,
    Buys,

    /// <summary>Fills a stall, where a clerk serves the customers.</summary>
    Sells,

    /// <summary>Stays at the tent, because no clerk serves the customers.</summary>
    Serves,
    FillsOrders,
    Pays,
    OpensChest,
    TakesShortcut,

    /// <summary>Sails to an island to conquer it.</summary>
    Fights,

    /// <summary>Sails to an island without that aim.</summary>
    Raids,
}
