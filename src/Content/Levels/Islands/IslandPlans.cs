/*
 * Holds the raiders, strengths, rewards and looks of the islands as plain data. IslandRaiders
 * turns the camps and their letters into squads, huts and towers, and IslandGround places the
 * court and the keep behind the last camp. The Look methods are only handed over here;
 * IslandPlan.Look calls one when the look is first needed. A plan needs at least two camps,
 * because PutCamps looks up the last but one.
 */
namespace Keepshore.Content.Levels.Islands;

/// <summary>The enemy's islands, in the order in which the player reaches them.</summary>
public static class IslandPlans
{
    /// <summary>
    /// Other code depends on the numbers: IslandTutorial needs barracks on island 3, and lookouts
    /// begin with island 4. A raider's letter must be a key of IslandPlan.Raiders, or making its
    /// squad throws.
    /// </summary>
    public static readonly IReadOnlyList<IslandPlan> All =
    [
        new("island_reedbank", 1, Reedbank.Look, new("ccc"), new("ccb"))
        {
            // PutCamps draws three keys for each of the two camps here and PutCourt draws two, so
            // they use 0 to 7 and the chest has 8. NextGuid steps over that number, so a tower
            // added later can't take the chest's key.
            Court = "cc", Reserve = "aaKaaBsssB", CampHealth = 90, KeepHealth = 40, Tower = (50, 6, 0), Coins = 2, Goods = ("Wood", 25),
            Chest = ("Axe_Rare", 8),
        },
        new("island_gullrock", 2, Gullrock.Look, new("cccc"), new("aaccb"), new("aab", 1))
        {
            Court = "aa", Reserve = "aaKaaBsssB", CampHealth = 90, KeepHealth = 50, Tower = (100, 5, 2), Coins = 5, Goods = ("Planks", 5),
            Chest = ("Pickaxe_Rare", 12),
        },
        new("island_mossfen", 3, Mossfen.Look, new("ccccbb", 1), new("aabb", 1, HasBarracks: true), new("aabb", 1))
        {
            Court = "Bs", Reserve = "aaKaaBsssB", CampHealth = 100, KeepHealth = 45, Tower = (75, 8, 5), Coins = 15, Goods = ("Stone", 20),
            Chest = ("FishingRod_Rare", 14),
        },
        new("island_saltpans", 4, Saltpans.Look, new("aaabb", 1), new("aasbb", 1, HasBarracks: true), new("aaabb", 2))
        {
            Court = "Ba", Reserve = "aaKaaBsssB", CampHealth = 180, KeepHealth = 65, Tower = (140, 8, 10), Coins = 40, Goods = ("Stone", 13),
            Chest = ("Scissors_Rare", 15),
        },
        new("island_ashhollow", 5, Ashhollow.Look, new("aaaabb", 1), new("ssaabb", 1), new("aaaaBbb", 1, HasBarracks: true), new("aaabb", 1))
        {
            Court = "Ka", CampHealth = 190, KeepHealth = 95, Tower = (120, 13, 18), Coins = 100, Goods = ("Stone", 18), Chest = ("Sword_Rare", 18),
        },
        new("island_frostcape", 6, Frostcape.Look, new("aaaaabbb", 2), new("sssaabbb", 2), new("aaaaBbbb", 2, HasBarracks: true), new("Baabb", 1))
        {
            Court = "KBb", CampHealth = 325, KeepHealth = 95, Tower = (160, 17, 30), Coins = 120, Goods = ("Stone", 15), Chest = ("Axe_Epic", 21),
        },
        new("island_thornwall", 7, Thornwall.Look, new("aaaaabbb", 2), new("sssaabbb", 2), new("BBaaabbb", 2, HasBarracks: true), new("Baabb", 2))
        {
            Court = "KBb", CampHealth = 410, KeepHealth = 235, Tower = (170, 18, 48), Coins = 120, Goods = ("Stone", 16), Chest = ("Pickaxe_Epic", 22),
        },
        new("island_stormkeep", 8, Stormkeep.Look, new("aaaaabbb", 2), new("sssaabbb", 2), new("BBaaabbb", 2, HasBarracks: true), new("Baabb", 2))
        {
            Court = "KBb", CampHealth = 445, KeepHealth = 260, Tower = (210, 22, 80), Coins = 150, Goods = ("Stone", 28), Chest = ("Sword_Epic", 22),
            HasClouds = true,
        },
    ];
}
