using System.Globalization;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Keepshore.UnderFire;

namespace Keepshore.Bench;

/// <summary>What helps the squads on an island; 0 if the player hasn't built it.</summary>
/// <param name="Militia">Level of the militia yard.</param>
/// <param name="Ballista">Level of the ballista, which the hero uses before the battle.</param>
/// <param name="Runs">Number of times that he uses it, if there is still a target. The first one is free, and each other one costs a ticket.</param>
internal readonly record struct Help(int Militia, int Ballista, int Runs = 1);

/// <summary>
/// Simulates the battle for each island with the army that a player usually has there: with a hero who always fights, with a slow one, and with squads
/// one level lower.
/// </summary>
internal static class Journeys
{
    /// <summary>Time after which a battle counts as not won, in seconds.</summary>
    private const float BattleTimeout = 600;

    /// <summary>Pause of a slow hero after each action, in seconds.</summary>
    private const float Rest = 1.5f;

    /// <summary>
    /// The army with which the eager player of <see cref="PlayStyles"/> sails to each island: levels of the three squads, and the number of the hero's
    /// lessons in damage, which he also has in health.
    /// </summary>
    private static readonly (int Spears, int Archers, int Heavies, int Lessons)[] Armies =
        [(1, 0, 0, 0), (4, 0, 0, 2), (6, 2, 0, 3), (8, 8, 0, 6), (10, 8, 2, 5), (11, 10, 6, 6), (12, 12, 9, 7), (12, 12, 12, 9),
            (12, 12, 12, 11), (12, 12, 12, 13), (12, 12, 12, 14), (12, 12, 12, 15), (12, 12, 12, 16), (12, 12, 12, 17), (12, 12, 12, 18), (12, 12, 12, 19)];

    /// <summary>What the goals have made the player build before an island, besides his squads.</summary>
    private static Help UsualHelp(int island) => new(Militia: island >= 2 ? 1 : 0, Ballista: island >= 1 ? 1 : 0);

    /// <param name="only">Number of an island; 0 for all.</param>
    public static void Measure(int only, int seeds)
    {
        Console.WriteLine("| island | army | strength | won | men left | destroyed | seconds |\n|-|-|-|-|-|-|-|");
        for (int i = 0; i < Armies.Length; i++)
        {
            if (only != 0 && only != i + 1)
                continue;
            var army = Armies[i];
            Print(i, army, seeds);
            Print(i, army, seeds, Rest);
            if (i > 0)
                Print(i, army with { Spears = LevelBelow(army.Spears), Archers = LevelBelow(army.Archers), Heavies = LevelBelow(army.Heavies) }, seeds);
        }
    }

    /// <summary>
    /// Finds the highest multipliers with which the usual army still wins nearly always, also with a slow hero, and keeps enough soldiers. Prints them as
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
        for (int i = only > 0 ? only - 1 : 2; i < (only > 0 ? only : Armies.Length); i++)
        {
            var (low, high, best) = (Lowest, Highest, new IslandsScheme());
            for (int step = 0; step < Steps; step++)
            {
                var (factor, tried) = (MathF.Sqrt(low * high), best);
                var battles = Enumerable.Range(1, seeds)
                    .SelectMany(static _ => (float[])[0, Rest], (seed, rest) => Fight(i, Armies[i], seed, rest, Change)).ToList();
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
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{i + 1},{best.EnemyHPMultiplier},{best.EnemyAttackMultiplier}"));
        }
    }

    /// <summary>Returns the next lower level. An existing squad keeps at least level 1.</summary>
    private static int LevelBelow(int level) => level > 1 ? level - 1 : level;

    private static void Print(int island, (int Spears, int Archers, int Heavies, int Lessons) army, int seeds, float rest = 0)
    {
        var battles = Enumerable.Range(1, seeds).Select(seed => Fight(island, army, seed, rest)).ToList();
        var won = battles.FindAll(static battle => battle.IsWon);
        string left = won.Count > 0 ? $"{won.Average(static battle => battle.Left):0%} "
            + $"({won.Min(static battle => battle.Left):0%}–{won.Max(static battle => battle.Left):0%})" : "–";
        Console.WriteLine($"| {island + 1} | {army.Spears}/{army.Archers}/{army.Heavies} + {army.Lessons}{(rest > 0 ? ", slow" : "")} | "
            + $"{battles[0].Power} | {won.Count} of {seeds} | {left} | {battles.Average(static battle => battle.Destroyed):0} % | "
            + $"{battles.Average(static battle => battle.Seconds):0} |");
    }

    private static (bool IsWon, float Left, double Destroyed, float Seconds, int Power) Fight(int island,
        (int Spears, int Archers, int Heavies, int Lessons) army, int seed, float rest, Action<IslandsScheme>? change = null)
    {
        using var game = Land(island, army, seed, change);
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
            game.Application.Services.Get<IProgressBattleController>().GetCurrentProgress(), (float)(game.Loop.Clock.Realtime - start), power);
    }

    /// <summary>Begins a game on an island, with the army that a player usually has there.</summary>
    /// <param name="island">Index of the island, from 0.</param>
    public static WindowlessGame Land(int island, int seed) => Land(island, Armies[island], seed);

    /// <summary>Returns the usual army for an island, or the one nearest to a share of its power in percent.</summary>
    internal static (int Spears, int Archers, int Heavies, int Lessons) ArmyOf(int island, int share)
    {
        // Levels by which each squad may be lower than usual.
        const int MaxLess = 5;
        var usual = Armies[island];
        if (share >= 100)
            return usual;
        using var game = new WindowlessGame(new MemoryFileStore());
        game.ArriveHome();
        var services = game.Application.Services;
        var hero = new List<int> { ArmyPower.Of(services.Get<ICharactersController>()) };
        for (int i = 0; i < usual.Lessons; i++)
        {
            services.Get<IUpgradeSequenceController>().UpgradeCharacter(services.Get<ICharactersController>().PlayerMain!, EUpgradeSequenceType.Damage);
            services.Get<IUpgradeSequenceController>().UpgradeCharacter(services.Get<ICharactersController>().PlayerMain!, EUpgradeSequenceType.Health);
            hero.Add(ArmyPower.Of(services.Get<ICharactersController>()));
        }
        var (config, buildings) = (services.Get<GameConfig>(), services.Get<IBuildingsProvider>());
        float goal = PowerOf(usual) * share / 100f;
        var armies = from spears in Below(usual.Spears)
            from archers in Below(usual.Archers)
            from heavies in Below(usual.Heavies)
            from lessons in Enumerable.Range(Math.Max(0, usual.Lessons - 2), Math.Min(2, usual.Lessons) + 1)
            select (spears, archers, heavies, lessons);
        return armies.MinBy(army => MathF.Abs(PowerOf(army) - goal));

        static IEnumerable<int> Below(int level) => level == 0 ? [0] : Enumerable.Range(Math.Max(1, level - MaxLess), Math.Min(MaxLess, level - 1) + 1);

        float PowerOf((int Spears, int Archers, int Heavies, int Lessons) army)
            => hero[army.Lessons] + SquadOf("BuildingSquad1", army.Spears) + SquadOf("BuildingSquad2", army.Archers) + SquadOf("BuildingSquad3", army.Heavies);

        float SquadOf(string id, int level)
        {
            if (level == 0)
                return 0;
            var barracks = buildings.GetBuildingViewById(id)!;
            barracks.SetLevel(level);
            var men = barracks.Entity.ProductionAdvancedCharacter.Data.GetCurrentProductionAdvancedCharacterData!;
            return config.GetCharacterDataById(men.Character)!.SquadPower * men.MaxUnits;
        }
    }

    /// <param name="change">Changes the island's row in the table before the journey.</param>
    /// <param name="help">What the player has besides his squads; null for the usual help on that island.</param>
    internal static WindowlessGame Land(
        int island, (int Spears, int Archers, int Heavies, int Lessons) army, int seed, Action<IslandsScheme>? change = null, Help? help = null)
    {
        var (militia, ballista, _) = help ?? UsualHelp(island);
        var game = new WindowlessGame(new MemoryFileStore(), seed);
        game.ArriveHome();
        var (home, hero) = (game.Application.Services, game.Application.Services.Get<ICharactersController>().PlayerMain!);
        for (int i = 0; i < army.Lessons; i++)
        {
            home.Get<IUpgradeSequenceController>().UpgradeCharacter(hero, EUpgradeSequenceType.Damage);
            home.Get<IUpgradeSequenceController>().UpgradeCharacter(hero, EUpgradeSequenceType.Health);
        }
        var save = home.Get<IGameDataController>().CurrentGameData;
        save.BallistaLevel = Math.Max(1, ballista);
        (string Id, int Level)[] squads = [("BuildingSquad1", army.Spears), ("BuildingSquad2", army.Archers), ("BuildingSquad3", army.Heavies)];
        // The ballista grows with its use, and its building has only one level.
        (string Id, int Level)[] helpers = [("BuildingMilitia", militia), ("BuildingBallista", Math.Min(1, ballista))];
        save.ArmyTransfer =
        [
            .. squads.Where(static squad => squad.Level > 0).Select(Muster),
            .. helpers.Where(static helper => helper.Level > 0).Select(static helper => new ArmyTransferVo { BuildingId = helper.Id, Level = helper.Level }),
        ];
        change?.Invoke(home.Get<GameConfig>().GetIslandsTableData().GetSchemeByIndex(island)!);
        game.Scenes.SetCurrentLevelIndex(island);
        game.Scenes.LoadTravelLevel(island);
        game.Player.WaitUntil(() => game.Scenes.IsTravelLevel && game.Loop.Input.HasStick, "the island");
        if (game.Faults.Count > 0)
            throw new ScriptException(game.Faults[0]);
        return game;

        ArmyTransferVo Muster((string Id, int Level) squad)
        {
            var barracks = home.Get<IBuildingsProvider>().GetBuildingViewById(squad.Id)!;
            barracks.SetLevel(squad.Level);
            var men = barracks.Entity.ProductionAdvancedCharacter.Data.GetCurrentProductionAdvancedCharacterData!;
            return new ArmyTransferVo { BuildingId = squad.Id, SquadIndex = squad.Level - 1, Characters = [.. Enumerable.Repeat(men.Character, men.MaxUnits)] };
        }
    }
}
