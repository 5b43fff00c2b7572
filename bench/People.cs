using System.Numerics;
using Keepshore.Engine;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;

namespace Keepshore.Bench;

/// <summary>
/// Simulates battles with heroes who are steered as people do it: they go to the fight, don't dodge, and react late. Two of them fight, one leaves the battle
/// to his soldiers, and one runs to the keep. Prints whether they win, and how long they have nothing to do.
/// </summary>
internal static class People
{
    /// <summary>How a simulated person plays.</summary>
    private enum Style
    {
        /// <summary>Fights in the midst of his soldiers.</summary>
        Fighter,

        /// <summary>Stands before the nearest raider, so that he takes more of the blows than his soldiers.</summary>
        Shield,

        /// <summary>Keeps out of all fights.</summary>
        Aloof,

        /// <summary>Runs past all raiders to the keep.</summary>
        Rusher,
    }

    /// <param name="only">Number of an island; 0 for all of the first round.</param>
    /// <param name="runs">Number of times that the hero uses the ballista at most. The first one is free, and each other one costs a ticket.</param>
    public static void Measure(int only, int seeds, int runs)
    {
        Console.WriteLine("| island | hero | power | won | knockouts | lowest health | men left | seconds | only razing "
            + "| only the keep (longest) |\n|-|-|-|-|-|-|-|-|-|-|");
        for (int island = only > 0 ? only : 1; island <= (only > 0 ? only : Journeys.Islands); island++)
        {
            foreach (var style in Enum.GetValues<Style>())
                Print(island, style, [.. Enumerable.Range(1, seeds).Select(seed => Fight(island, seed, style, runs))]);
        }
    }

    private static void Print(int island, Style style, List<Result> battles)
    {
        float left = battles.Where(static battle => battle.IsWon).Select(static battle => battle.Left).DefaultIfEmpty().Average();
        string[] cells =
        [
            $"{island}", $"{style}", $"{battles[0].Power}", $"{battles.Count(static battle => battle.IsWon)} of {battles.Count}",
            $"{battles.Average(static battle => battle.Knockouts):0.0}", HeroHealth.Describe([.. battles.Select(static battle => battle.Lowest)]),
            $"{left:0%}", $"{battles.Average(static battle => battle.Seconds):0}",
            $"{battles.Average(static battle => battle.Razing):0}",
            $"{battles.Average(static battle => battle.Keep):0} ({battles.Max(static battle => battle.Keep):0})",
        ];
        Console.WriteLine($"| {string.Join(" | ", cells)} |");
    }

    private static Result Fight(int island, int seed, Style style, int runs)
    {
        using var game = Journeys.Land(island, seed);
        var services = game.Application.Services;
        var (battle, characters) = (services.Get<IBattleController>(), services.Get<ICharactersController>());
        int soldiers = characters.Players.Count - 1, power = ArmyPower.Of(characters);
        var watch = new Watch(characters, battle, game.Loop);
        game.Loop.Scene.Add(new SceneObject("Watch", watch));
        var person = new Person(game.Player, characters, services.Get<ITargetBuildingProvider>(), battle, new Random(seed), style);
        if (runs > 0)
        {
            services.Get<ICurrencyController>().SetCurrency(new CurrencyAmount(services.Get<ICurrencyController>().GetTicketCurrencyData()!, runs - 1));
            new Captain(game.Player, () => game.Application.Services).ManBallista(runs);
        }
        float seconds = person.Fight(game);
        return new Result(
            battle.Outcome == BattleOutcome.Won, watch.Health.Knockouts, watch.Health.Lowest,
            characters.Players.Count(static fighter => !fighter.IsMainPlayer) / (float)soldiers, seconds, watch.Razing, watch.Keep, power);
    }

    private sealed record Result(bool IsWon, int Knockouts, float Lowest, float Left, float Seconds, float Razing, float Keep, int Power);

    /// <summary>Steers as a person does.</summary>
    private sealed class Person(
        ScriptedPlayer player, ICharactersController characters, ITargetBuildingProvider buildings, IBattleController battle, Random random, Style style)
        : SteeredHero(player, characters, battle)
    {
        /// <summary>Time from what happens to the player's answer, in seconds.</summary>
        private const float MinReaction = .4f, MaxReaction = .8f;

        /// <summary>Distance to a raider within which the player sees the fight, in metres.</summary>
        private const float FightDistance = 12;

        /// <summary>Distance that an aloof hero keeps from every raider, in metres.</summary>
        private const float AloofDistance = 8;

        private const float LandingZ = -30;

        protected override void Act()
        {
            Player.Wait(MinReaction + random.NextSingle() * (MaxReaction - MinReaction));
            if (Characters.PlayerMain is not { IsDeath: false } hero || !Player.Loop.Input.HasStick)
                return;
            var place = hero.Transform.Position;
            if (style == Style.Rusher || NearestFoe(place) is not { } foe)
            {
                if (buildings.GetEnemyTarget(isEnemy: true).FirstOrDefault(static building => building.Entity.HasCastleMainLevel) is { } keep)
                    Walk(keep.Transform.Position, keep.AttackDistanceOffset + 1.8f);
                return;
            }
            float distance = foe.Transform.Position.FlatDistanceTo(place);
            if (style == Style.Aloof)
            {
                // The way back to the landing is free.
                if (distance < AloofDistance)
                    Walk(new(0, 0, MathF.Max(LandingZ, MathF.Min(place.Z, foe.Transform.Position.Z - AloofDistance) - 2)), .5f);
                // The battle begins only once he has left the landing.
                else
                    Walk(foe.Transform.Position, FightDistance);
                return;
            }
            var fighting = Characters.Players.Where(static fighter => fighter is { IsMainPlayer: false, IsDeath: false }
                && fighter.Blackboard.Target.Present is { IsDeath: false }).ToList();
            if (fighting.Count == 0 || style == Style.Shield && distance < FightDistance)
                Walk(foe.Transform.Position, 1.5f);
            // He fights where most of his men do.
            else
                Walk(fighting.Aggregate(Vector3.Zero, static (sum, soldier) => sum + soldier.Transform.Position) / fighting.Count, 1.5f);
        }

        /// <summary>Returns the nearest raider on the ground, otherwise the nearest one on a tower.</summary>
        private CharacterView? NearestFoe(Vector3 place) => Characters.Enemies.Where(static enemy => !enemy.IsDeath)
            .MinBy(enemy => (style != Style.Aloof && enemy.IsTowerCharacter, enemy.Transform.Position.FlatDistanceTo(place)));

        private void Walk(Vector3 to, float near)
        {
            bool wasNear = IsTooNear();
            Walk(to, near, () => !wasNear && IsTooNear());
        }

        /// <summary>Whether an aloof hero has come too near to a raider.</summary>
        private bool IsTooNear() => style == Style.Aloof && Characters.PlayerMain is { } hero && NearestFoe(hero.Transform.Position) is { } foe
            && foe.Transform.Position.FlatDistanceTo(hero.Transform.Position) < AloofDistance;
    }

    /// <summary>Counts what the player meets.</summary>
    private sealed class Watch(ICharactersController characters, IBattleController battle, GameLoop loop) : Component
    {
        public HeroHealth Health { get; } = new();

        /// <summary>Time in which the soldiers only raze harmless buildings, in seconds.</summary>
        public float Razing { get; private set; }

        /// <summary>Time in which no enemy is left and only the keep stands, in seconds.</summary>
        public float Keep { get; private set; }

        protected override void OnUpdate()
        {
            if (battle.Outcome != BattleOutcome.Open)
                return;
            Health.Watch(characters.PlayerMain);
            var men = characters.Players.Where(static fighter => fighter is { IsMainPlayer: false, IsDeath: false }).ToList();
            if (characters.Enemies.Count == 0)
                Keep += loop.Clock.Delta;
            else if (men.Count > 0 && men.TrueForAll(static soldier => soldier.Blackboard.Target.Present is null)
                && men.Exists(static soldier => soldier.Blackboard.TargetBuilding.Present is { } building && IsHarmless(building)))
                Razing += loop.Clock.Delta;
        }

        private static bool IsHarmless(OcBuildingTarget building)
            => building is { IsHighPriorityTarget: false, Entity: { HasBuildingAttack: false, HasCastleMainLevel: false } };
    }
}
