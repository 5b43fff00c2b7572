using System.Numerics;
using Keepshore.Engine;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Services.Pools;
using Keepshore.Playtest.Harness;
using R3;

namespace Keepshore.Bench;

/// <summary>
/// Simulates battles of people who play for the first time: they look about, walk up the path and stop now and then, while their soldiers march on.
/// Prints how much of the battle is left to the hero. From the second island on, they also fight with the army with which they took the island before, since
/// the map offers the next one right after a victory, and with that army after one more lesson for the spearmen, as players do who have lost.
/// </summary>
internal static class Newcomers
{
    private const int LastIsland = 6;

    /// <summary>How a newcomer takes his time.</summary>
    private enum Style
    {
        /// <summary>Stops for a second or two after ten seconds of walking.</summary>
        Stroller,

        /// <summary>Watches for some seconds after each step.</summary>
        Dawdler,

        /// <summary>Walks as <see cref="Stroller"/> does, but stays behind his soldiers as soon as he sees raiders.</summary>
        Follower,
    }

    /// <summary>With what a newcomer sails.</summary>
    private enum Army
    {
        OfGoals,

        /// <summary>What he had on the island before.</summary>
        OfIslandBefore,

        /// <summary>The same, with the spearmen one level higher.</summary>
        OneLevelMore,
    }

    /// <param name="only">Number of an island; 0 for the first six.</param>
    public static void Measure(int only, int seeds)
    {
        Console.WriteLine("| island | army | hero | won | men left | seconds | his share of the damage | camps where he strikes (fewest) | idle "
            + "| his lowest health | knockouts |\n|-|-|-|-|-|-|-|-|-|-|-|");
        for (int island = only > 0 ? only : 1; island <= (only > 0 ? only : LastIsland); island++)
        {
            foreach (var army in island > 1 ? Enum.GetValues<Army>() : [Army.OfGoals])
            {
                foreach (var style in Enum.GetValues<Style>())
                    Print(island, army, style, [.. Enumerable.Range(1, seeds).Select(seed => Fight(island, army, seed, style))]);
            }
        }
    }

    private static void Print(int island, Army army, Style style, List<Result> battles)
    {
        string[] cells =
        [
            $"{island}", army switch { Army.OfGoals => "of the goals", Army.OfIslandBefore => "of the island before", _ => "one level more" },
            $"{style}", $"{battles.Count(static battle => battle.IsWon)} of {battles.Count}",
            $"{battles.Where(static battle => battle.IsWon).Select(static battle => battle.Left).DefaultIfEmpty().Average():0%}",
            $"{battles.Average(static battle => battle.Seconds):0}",
            $"{battles.Average(static battle => battle.Share):0%} "
                + $"({battles.Min(static battle => battle.Share):0%}–{battles.Max(static battle => battle.Share):0%})",
            $"{battles.Average(static battle => battle.CampsStruck):0.0} of {battles[0].Camps} ({battles.Min(static battle => battle.CampsStruck)})",
            $"{battles.Average(static battle => battle.Idle):0}", HeroHealth.Describe([.. battles.Select(static battle => battle.Lowest)]),
            $"{battles.Average(static battle => battle.Knockouts):0.0}",
        ];
        Console.WriteLine($"| {string.Join(" | ", cells)} |");
    }

    private static Result Fight(int island, Army army, int seed, Style style)
    {
        using var game = Journeys.Land(island, seed, isHasty: army != Army.OfGoals, drills: army == Army.OneLevelMore ? 1 : 0);
        var (battle, characters) = (game.Application.Services.Get<IBattleController>(), game.Application.Services.Get<ICharactersController>());
        int soldiers = characters.Players.Count - 1;
        var watch = new Watch(characters, game.Application.Services.Get<ITargetBuildingProvider>(), battle, game.Loop);
        game.Loop.Scene.Add(new SceneObject("Watch", watch));
        var newcomer = new Newcomer(game.Player, characters, battle, new Random(seed), style);
        float seconds = newcomer.Fight(game);
        return new Result(
            battle.Outcome == BattleOutcome.Won, characters.Players.Count(static fighter => !fighter.IsMainPlayer) / (float)soldiers,
            seconds, watch.Share, watch.CampsStruck, watch.Camps, watch.Idle, watch.Health.Lowest, watch.Health.Knockouts);
    }

    private sealed record Result(bool IsWon, float Left, float Seconds, float Share, int CampsStruck, int Camps, float Idle, float Lowest, int Knockouts);

    /// <summary>Steers as somebody does who doesn't know the game yet.</summary>
    private sealed class Newcomer(ScriptedPlayer player, ICharactersController characters, IBattleController battle, Random random, Style style)
        : SteeredHero(player, characters, battle)
    {
        /// <summary>Time for which he looks about after the landing, in seconds.</summary>
        private const float FirstLook = 3;

        /// <summary>Distance at which he sees a raider, and at which a coin tempts him, in metres.</summary>
        private const float Sight = 12, CoinDistance = 7;

        /// <summary>Probability that he goes for a coin when he sees one.</summary>
        private const float Greed = .15f;

        /// <summary>Length of the path that he has in view, in metres.</summary>
        private const float Ahead = 8;

        /// <summary>Distance that a follower keeps from the midst of his soldiers, in metres.</summary>
        private const float Behind = 2;

        /// <summary>Time for which he walks between two stops, and the shortest of these, in seconds. The longest take twice as long.</summary>
        private readonly (float Walk, float Stop) _pace = style == Style.Dawdler ? (1, 3) : (10, 1);

        private double _nextStop;

        protected override void Land()
        {
            Player.Wait(FirstLook);
            _nextStop = Player.Loop.Clock.Realtime + _pace.Walk;
        }

        protected override void Act()
        {
            // Nobody reacts at once.
            Player.Wait(.4f + random.NextSingle() * .4f);
            if (Player.Loop.Clock.Realtime > _nextStop)
            {
                Player.Wait(_pace.Stop * (1 + random.NextSingle()));
                _nextStop = Player.Loop.Clock.Realtime + _pace.Walk;
            }
            if (Characters.PlayerMain is not { IsDeath: false } hero || !Player.Loop.Input.HasStick)
                return;
            var place = hero.Transform.Position;
            if (random.NextSingle() < Greed && FindCoin(place) is { } coin)
                Walk(coin, .5f);
            else if (Characters.Enemies.Where(static enemy => enemy is { IsDeath: false, IsTowerCharacter: false })
                .MinBy(enemy => enemy.Transform.Position.FlatDistanceTo(place)) is { } foe
                && foe.Transform.Position.FlatDistanceTo(place) < Sight)
                Walk(style == Style.Follower && FindMen() is { } men ? men with { Z = men.Z - Behind } : foe.Transform.Position, 1.5f);
            else if (Player.Loop.Navigation.Nearest(new(0, place.Y, place.Z + Ahead)) is { } next && next.Z > place.Z + 1)
                Walk(next, 1);
        }

        /// <summary>Returns the midst of his soldiers, or null if none is left.</summary>
        private Vector3? FindMen()
        {
            var men = Characters.Players.Where(static fighter => fighter is { IsMainPlayer: false, CanBattle: true }).ToList();
            return men.Count > 0 ? men.Aggregate(Vector3.Zero, static (sum, man) => sum + man.Transform.Position) / men.Count : null;
        }

        private Vector3? FindCoin(Vector3 place) => Player.Loop.Scene.FindAll<LootAnimation>()
            .Where(piece => piece is { currencyAmount: not null, Object.IsActiveInScene: true }
                && piece.Transform.Position.FlatDistanceTo(place) is > 1 and < CoinDistance)
            .Select(piece => Player.Loop.Navigation.Nearest(piece.Transform.Position)).FirstOrDefault();
    }

    /// <summary>Counts what the hero does.</summary>
    private sealed class Watch(ICharactersController characters, ITargetBuildingProvider buildings, IBattleController battle, GameLoop loop) : Component
    {
        private readonly HashSet<object> _seen = [];
        private readonly HashSet<Squad> _camps = [], _struck = [];
        private float _byHero, _byAll;

        /// <summary>The hero's share of the damage that raiders and their buildings have taken.</summary>
        public float Share => _byHero / MathF.Max(_byAll, 1);

        public int Camps => _camps.Count;

        /// <summary>Number of camps where he has hit a raider.</summary>
        public int CampsStruck => _struck.Count;

        /// <summary>Time in which he stands in the battle and has nothing to strike, in seconds.</summary>
        public float Idle { get; private set; }

        public HeroHealth Health { get; } = new();

        protected override void OnUpdate()
        {
            foreach (var raider in characters.Enemies)
            {
                if (!_seen.Add(raider))
                    continue;
                if (raider.Squad is { } camp)
                    _camps.Add(camp);
                raider.OnDamage.Subscribe(hit => Count(hit, raider.Health.Value, raider.Squad));
            }
            foreach (var building in buildings.GetEnemyTarget(isEnemy: true))
            {
                if (_seen.Add(building))
                    building.OnDamage.Subscribe(hit => Count(hit, building.CurrentHealth, null));
            }
            if (battle.Outcome != BattleOutcome.Open || !characters.Players.Any(static fighter => fighter is { IsMainPlayer: false, CanBattle: true }))
                return;
            Health.Watch(characters.PlayerMain);
            if (characters.PlayerMain is { IsDeath: false } hero
                && hero.Blackboard is { Target.Present: null, TargetBuilding.Present: null, CurrentNormalizedSpeed.Value: < .1f })
                Idle += loop.Clock.Delta;
        }

        /// <param name="left">The target's health after the hit; what is below zero was wasted.</param>
        private void Count(DamageData hit, float left, Squad? camp)
        {
            // What falls with another building was struck by nobody.
            if (hit.Damaging is null)
                return;
            float damage = MathF.Max(0, hit.Damage + MathF.Min(0, left));
            _byAll += damage;
            if (hit.Damaging is not CharacterView { IsMainPlayer: true })
                return;
            _byHero += damage;
            if (camp is not null)
                _struck.Add(camp);
        }
    }
}
