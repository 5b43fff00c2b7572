namespace Keepshore.Content.Levels.Islands;

/// <summary>An island of the journey: who lives there, what they defend, and how it looks. How strong they are stands in a table.</summary>
/// <param name="Scene">By which the table of islands knows it.</param>
/// <param name="Number">Part of the names under which the save knows its things, so it never changes.</param>
/// <param name="Camps">From the landing on, a letter for each raider: see <see cref="Raiders"/>.</param>
public sealed record IslandPlan(string Scene, int Number, Func<IslandLook> Look, params Camp[] Camps)
{
    public static readonly IReadOnlyDictionary<char, string> Raiders = new Dictionary<char, string>
    {
        ['c'] = "RaiderClub", ['b'] = "RaiderBow", ['a'] = "RaiderAxe", ['s'] = "RaiderShield", ['B'] = "RaiderBrute", ['K'] = "RaiderChief",
    };

    /// <summary>What all huts of a camp withstand together.</summary>
    public required float CampHealth { get; init; }

    public required float KeepHealth { get; init; }

    public required (float Health, float Damage) Tower { get; init; }

    /// <summary>In each hut; thrice as many in the keep.</summary>
    public required int Coins { get; init; }

    /// <summary>In the crates beside each camp.</summary>
    public required (string Currency, int Amount) Goods { get; init; }

    /// <summary>Lies in a chest that nobody sees from the path.</summary>
    public required string HiddenItem { get; init; }
}

/// <summary>A yard with huts, which towers guard.</summary>
/// <param name="HasBarracks">There the fallen come back, as long as it stands.</param>
public sealed record Camp(string Raiders, int Towers = 0, bool HasBarracks = false);
