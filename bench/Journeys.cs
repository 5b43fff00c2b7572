using System.Globalization;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;

namespace Keepshore.Bench;

/// <summary>
/// Simulates the battle for each island with the army to which the story's goals lead: with a hero who always fights, with a slow one, and with squads one
/// level lower.
/// </summary>
internal static class Journeys
{
    /// <summary>Time after which a battle counts as not won, in seconds.</summary>
    private const float BattleTimeout = 600;

    /// <summary>Pause of a slow hero after each action, in seconds.</summary>
    private const float Rest = 1.5f;

    /// <summary>
    /// The sword that a player has by each round through the islands, with its level: first none, then one that he has found, and later one that he has made of
    /// several. The goals don't ask for it, but the raiders of the later rounds are as strong as it makes the hero.
    /// </summary>
    private static readonly (string? Id, int Level)[] Swords = [(null, 0), ("Sword_Epic", 1), ("Sword_Legendary", 6), ("Sword_Legendary", 11),
        ("Sword_Legendary", 16)];

    /// <summary>Scenes of all journeys, in their order. The later ones lead to the same islands again.</summary>
    public static IReadOnlyList<string> Order => field ??= ReadOrder();

    /// <summary>Number of different islands.</summary>
    public static int Islands => Order.Distinct().Count();

    /// <param name="only">Number of an island; 0 for all.</param>
    public static void Measure(int only, int seeds)
    {
        Console.WriteLine("| island | army | strength | won | men left | destroyed | seconds |\n|-|-|-|-|-|-|-|");
        for (int island = only > 0 ? only : 1; island <= (only > 0 ? only : Order.Count); island++)
        {
            Print(island, isWeaker: false, seeds);
            Print(island, isWeaker: false, seeds, Rest);
            if (island > 1)
                Print(island, isWeaker: true, seeds);
        }
    }

    /// <summary>
    /// Finds the highest multipliers with which that army still wins nearly always, even with a slow hero, and keeps enough soldiers. Prints them as
    /// <see cref="IslandsData"/> needs them.
    /// </summary>
    /// <param name="only">Number of an island; 0 for all but the first two, which are meant to be easier.</param>
    public static void Tune(int only, int seeds)
    {
        const float MinWon = .95f, MinLeft = .25f;
        // Each step halves the range of the factor for the present multipliers. If even the lowest is too high, zeros are printed; after large changes,
        // run it again with the result.
        const float Lowest = .75f, Highest = 1.5f;
        const int Steps = 4;
        Console.WriteLine("IslandId,EnemyHPMultiplier,EnemyAttackMultiplier");
        for (int island = only > 0 ? only : 3; island <= (only > 0 ? only : Order.Count); island++)
        {
            var (low, high, best) = (Lowest, Highest, new IslandsScheme());
            for (int step = 0; step < Steps; step++)
            {
                var (factor, tried) = (MathF.Sqrt(low * high), best);
                var battles = Enumerable.Range(1, seeds)
                    .SelectMany(static _ => (float[])[0, Rest], (seed, rest) => Fight(island, isWeaker: false, seed, rest, Change)).ToList();
                if (battles.Count(static battle => battle.IsWon) >= battles.Count * MinWon && battles.Average(static battle => battle.Left) >= MinLeft)
                    (low, best) = (factor, tried);
                else
                    high = factor;

                void Change(IslandsScheme row)
                {
                    tried = row;
                    row.EnemyHPMultiplier = MathF.Round(row.EnemyHPMultiplier * factor, 2);
                    row.EnemyAttackMultiplier = MathF.Round(row.EnemyAttackMultiplier * factor, 2);
                }
            }
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{island},{best.EnemyHPMultiplier},{best.EnemyAttackMultiplier}"));
        }
    }

    private static void Print(int island, bool isWeaker, int seeds, float rest = 0)
    {
        var battles = Enumerable.Range(1, seeds).Select(seed => Fight(island, isWeaker, seed, rest)).ToList();
        var won = battles.FindAll(static battle => battle.IsWon);
        string left = won.Count > 0 ? $"{won.Average(static battle => battle.Left):0%} "
            + $"({won.Min(static battle => battle.Left):0%}–{won.Max(static battle => battle.Left):0%})" : "–";
        Console.WriteLine($"| {island} | {battles[0].Army}{(rest > 0 ? ", slow" : "")} | "
            + $"{battles[0].Power} | {won.Count} of {seeds} | {left} | {battles.Average(static battle => battle.Destroyed):0} % | "
            + $"{battles.Average(static battle => battle.Seconds):0} |");
    }

    private static (bool IsWon, float Left, double Destroyed, float Seconds, int Power, GoalArmy Army) Fight(
        int island, bool isWeaker, int seed, float rest, Action<IslandsScheme>? change = null)
    {
        using var game = Land(island, seed, out var army, isWeaker, change);
        var (battle, characters) = (game.Application.Services.Get<IBattleController>(), game.Application.Services.Get<ICharactersController>());
        var (soldiers, power) = (characters.Players.Count - 1, ArmyPower.Of(characters));
        var captain = new Captain(game.Player, () => game.Application.Services, new Random(seed));
        double start = game.Loop.Clock.Realtime;
        while (battle.Outcome == BattleOutcome.Open && game.Loop.Clock.Realtime < start + BattleTimeout)
        {
            captain.Lead();
            game.Player.Wait(rest);
        }
        return (battle.Outcome == BattleOutcome.Won, characters.Players.Count(static fighter => !fighter.IsMainPlayer) / (float)soldiers,
            game.Application.Services.Get<IProgressBattleController>().GetCurrentProgress(), (float)(game.Loop.Clock.Realtime - start), power, army);
    }

    private static IReadOnlyList<string> ReadOrder()
    {
        using var game = new WindowlessGame(new MemoryFileStore());
        game.ArriveHome();
        return [.. game.Scenes.GetSceneOrder()];
    }

    /// <summary>Begins a game on an island, with the army to which the goals lead.</summary>
    /// <param name="island">Number of the island, from 1.</param>
    /// <param name="isHasty">Whether the player has sailed on at once after the island before, so that he has the army with which he took that one.</param>
    /// <param name="drills">Number of levels that he has added to his spearmen in the meantime.</param>
    public static WindowlessGame Land(int island, int seed, bool isHasty = false, int drills = 0)
        => Land(island, seed, out _, isHasty: isHasty, drills: drills);

    /// <param name="isWeaker">Whether all squads are one level lower.</param>
    /// <param name="change">Changes the island's row in the table before the journey.</param>
    /// <inheritdoc cref="Land(int, int, bool, int)"/>
    private static WindowlessGame Land(
        int island, int seed, out GoalArmy army, bool isWeaker = false, Action<IslandsScheme>? change = null, bool isHasty = false, int drills = 0)
    {
        var game = new WindowlessGame(new MemoryFileStore(), seed);
        game.ArriveHome();
        var (home, hero) = (game.Application.Services, game.Application.Services.Get<ICharactersController>().PlayerMain!);
        army = GoalArmy.Before(isHasty ? island - 1 : island, home.Get<GameConfig>());
        if (isWeaker)
            army = army.Weaker();
        army = army with { Spears = army.Spears + drills };
        Learn(EUpgradeSequenceType.Damage, army.Damage);
        Learn(EUpgradeSequenceType.Health, army.Health);
        if (Swords[(island - 1) / Islands] is ({ } sword, var level))
            Wear(home.Get<IInventoryItemsProvider>(), sword, level);
        home.Get<IGameDataController>().CurrentGameData.ArmyTransfer = army.Embark();
        change?.Invoke(home.Get<GameConfig>().GetIslandsTableData().GetSchemeByIndex(island - 1)!);
        game.Scenes.SetCurrentLevelIndex(island - 1);
        game.Scenes.LoadTravelLevel(island - 1);
        game.Player.WaitUntil(() => game.Scenes.IsTravelLevel && game.Loop.Input.HasStick, "the island");
        if (game.Faults.Count > 0)
            throw new ScriptException(game.Faults[0]);
        return game;

        void Learn(EUpgradeSequenceType lesson, int levels)
        {
            for (int i = 0; i < levels; i++)
                home.Get<IUpgradeSequenceController>().UpgradeCharacter(hero, lesson);
        }
    }

    private static void Wear(IInventoryItemsProvider gear, string id, int level)
    {
        var item = gear.CreateItem(id, save: false);
        item.Level = level;
        gear.Equip(item.Guid!);
    }
}
