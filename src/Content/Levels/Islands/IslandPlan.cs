namespace Keepshore.Content.Levels.Islands;

/// <summary>An enemy's island: its raiders, their buildings and its look. The strength of the raiders comes from a table.</summary>
/// <param name="Scene">The island's name in the table of islands.</param>
/// <param name="Number">Part of the keys of its things in the save. It must never change.</param>
/// <param name="Camps">The camps from the landing onwards, with a letter for each raider: see <see cref="Raiders"/>.</param>
public sealed record IslandPlan(string Scene, int Number, Func<IslandLook> MakeLook, params Camp[] Camps)
{
    /// <summary>
    /// Health of each keep from the second round through the islands on. By then, the hero would run past the raiders and fell it in two blows, before its
    /// defenders reach him.
    /// </summary>
    public const float LaterKeepHealth = 1500;

    public static readonly IReadOnlyDictionary<char, string> Raiders = new Dictionary<char, string>
    {
        ['c'] = "RaiderClub", ['b'] = "RaiderBow", ['a'] = "RaiderAxe", ['s'] = "RaiderShield", ['B'] = "RaiderBrute", ['K'] = "RaiderChief",
    };

    public int RaiderCount => Camps.Sum(static camp => camp.Raiders.Length) + Court.Length + Reserve.Length;

    /// <summary>Made when it is first needed, and shared by the island and its picture on the map.</summary>
    public IslandLook Look => field ??= MakeLook();

    /// <summary>Health of both huts of a camp together, or of its hut and its barracks.</summary>
    public required float CampHealth { get; init; }

    /// <summary>
    /// Health of a hut, of barracks and of crates. Crates are as strong as a hut, so that breaking them takes a battle, and not a run past the raiders.
    /// </summary>
    public float HutHealth => CampHealth / 2;

    public required float KeepHealth { get; init; }

    /// <summary>The experience is the reward for its fall.</summary>
    public required (float Health, float Damage, int Experience) Tower { get; init; }

    /// <summary>Coins in each hut. The keep has three times as many.</summary>
    public required int Coins { get; init; }

    /// <summary>Goods in the crates beside each camp.</summary>
    public required (string Currency, int Amount) Goods { get; init; }

    /// <summary>Raiders in the court before the keep, with a letter for each. They fight last.</summary>
    public required string Court { get; init; }

    /// <summary>Whether clouds lie over the court until a tower of the last camp but one has fallen, or the hero comes near.</summary>
    public bool HasClouds { get; init; }

    /// <summary>More raiders in the court, behind the others. Where they would be too many, the table of islands leaves them out.</summary>
    public string Reserve { get; init; } = "";

    /// <summary>
    /// Item in the chest beside the court, which can't be seen from the path, and the number in the chest's key, by which the save knows that it is open.
    /// The number must never change.
    /// </summary>
    public required (string Item, int Number) Chest { get; init; }

    /// <summary>Returns the key by which the save knows a thing of the island.</summary>
    /// <param name="number">Its number on the island. It must never change.</param>
    public string GuidOf(int number) => $"5d1f7a40-93c6-4be2-8f{Number:x2}-6c2b7e9d2b{number:x2}";
}

/// <summary>A squad of raiders with their huts and towers.</summary>
/// <param name="HasBarracks">Whether one of the huts is replaced by barracks, which bring fallen raiders back as long as they stand.</param>
public sealed record Camp(string Raiders, int Towers = 0, bool HasBarracks = false);
