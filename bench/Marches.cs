using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;

namespace Keepshore.Bench;

/// <summary>
/// Counts the battles in which soldiers disobey: they stand idle while comrades fight or the hero is attacked near them, or attack a camp or the keep, to
/// which the hero has not led them. Also measures how long he is attacked while hardly anybody helps him.
/// </summary>
internal static class Marches
{
    private static readonly int[] Islands = [3, 4, 6, 8];

    /// <summary>Time after which a battle ends, in seconds.</summary>
    private const float BattleTimeout = 400;

    /// <summary>Time for which a hero without pace stands still after the first camp, in seconds.</summary>
    private const float Standstill = 60;

    /// <summary>Maximum distance to a fighting comrade at which a soldier should help him, in metres.</summary>
    private const float NearFight = 14;

    /// <summary>Time for which a soldier may stand idle beside a fight, in seconds. He needs some of it to turn away from a hut that he was razing.</summary>
    private const float MaxIdleTime = 2.5f;

    /// <summary>Distance to a camp within which its raiders notice the hero, in metres.</summary>
    private const float LedDistance = 12;

    private enum Pace
    {
        Usual,
        Slow,
        Hasty,
        None,
    }

    /// <param name="only">Number of an island; 0 for all.</param>
    public static void Measure(int only, int seeds)
    {
        Console.WriteLine("| island | hero | idle beside a fight | attacked unled | seconds without help | won |\n|-|-|-|-|-|-|");
        foreach (int island in Islands.Where(island => only == 0 || only == island))
        {
            foreach (var (name, pace) in (ReadOnlySpan<(string, Pace)>)[("leads", Pace.Usual), ("slow", Pace.Slow), ("runs ahead", Pace.Hasty),
                ("stands still", Pace.None)])
            {
                var battles = Enumerable.Range(1, seeds).Select(seed => Fight(island - 1, seed, pace)).ToList();
                int idle = battles.Count(static battle => battle.HasIdle), runaways = battles.Count(static battle => battle.HasRunaways),
                    won = battles.Count(static battle => battle.IsWon);
                float alone = battles.Average(static battle => battle.TimeAlone);
                Console.WriteLine($"| {island} | {name} | {idle} of {seeds} | {runaways} of {seeds} | {alone:0.0} | {(pace == Pace.None ? "–" : won)} |");
            }
        }
    }

    private static (bool HasIdle, bool HasRunaways, float TimeAlone, bool IsWon) Fight(int island, int seed, Pace pace)
    {
        using var game = Journeys.Land(island, seed);
        var (battle, characters) = (game.Application.Services.Get<IBattleController>(), game.Application.Services.Get<ICharactersController>());
        var observer = new Observer(characters, game.Loop);
        game.Loop.Scene.Add(new SceneObject("Observer", observer));
        var captain = new Captain(game.Player, () => game.Application.Services, new Random(seed));
        double end = game.Loop.Clock.Realtime + BattleTimeout;
        while (battle.Outcome == BattleOutcome.Open && game.Loop.Clock.Realtime < end)
        {
            if (pace != Pace.Hasty || !RunAhead(game.Player, characters))
                captain.Lead();
            game.Player.Wait(pace == Pace.Slow ? 1.5f : 0);
            if (pace != Pace.None || characters.Enemies.Any(enemy => enemy.Squad == observer.FirstCamp))
                continue;
            game.Player.Wait(Standstill);
            break;
        }
        return (observer.HasIdle, observer.HasRunaways, observer.TimeAlone, battle.Outcome == BattleOutcome.Won);
    }

    /// <summary>Brings the hero to the nearest raider, or for a second towards him, since he moves. Those on towers come last.</summary>
    /// <returns>False if there is none or the hero lies on the ground.</returns>
    private static bool RunAhead(ScriptedPlayer player, ICharactersController characters)
    {
        const float Reach = 3;
        if (characters.PlayerMain is not { IsDeath: false } hero
            || characters.Enemies.MinBy(enemy => (enemy.IsTowerCharacter,
                CharactersHelper.FlatDistance(enemy.Transform.Position, hero.Transform.Position))) is not { } next)
            return false;
        double end = player.Loop.Clock.Time + 1;
        player.WalkTo(next.Transform.Position, Reach, () => hero.IsGone || hero.IsDeath || player.Loop.Clock.Time > end);
        player.Wait(.2f);
        return true;
    }

    /// <summary>Watches the soldiers during a battle.</summary>
    private sealed class Observer(ICharactersController characters, GameLoop loop) : Component
    {
        /// <summary>Where each soldier without a target stands, and since when.</summary>
        private readonly Dictionary<CharacterView, (double Since, Vector3 Place)> _resting = [];

        /// <summary>The camps from the landing onwards. The last one is the court, to which the keep belongs.</summary>
        private readonly List<Squad> _camps = [.. loop.Scene.FindAll<Squad>().OrderBy(static camp => camp.Transform.Position.Z)];

        /// <summary>Camps to which the hero has come, whose raiders came for him, or which were attacked.</summary>
        private readonly HashSet<Squad> _open = [];

        public Squad FirstCamp => _camps[0];
        public bool HasIdle { get; private set; }
        public bool HasRunaways { get; private set; }

        /// <summary>Time in which the hero was attacked and fewer than a quarter of the soldiers fought, in seconds.</summary>
        public float TimeAlone { get; private set; }

        protected override void OnUpdate()
        {
            var soldiers = characters.Players.Where(static fighter => fighter is { IsMainPlayer: false, IsDeath: false, CanBattle: true }).ToList();
            if (characters.PlayerMain is { IsDeath: false } hero)
            {
                _open.UnionWith(_camps.Where(camp => CharactersHelper.FlatDistance(camp.Transform.Position, hero.Transform.Position) < LedDistance)
                    .Append(CampAt(hero.Transform.Position)));
                var attackers = characters.Enemies.Where(enemy => Attacks(enemy, hero)).ToList();
                _open.UnionWith(attackers.Concat(characters.Enemies.Where(enemy => enemy.Blackboard.Target.Present == hero))
                    .Select(enemy => enemy.Squad ?? CampAt(enemy.Transform.Position)));
                if (attackers.Count > 0 && soldiers.Count(static soldier => soldier.Blackboard.Target.Present is not null) * 4 < soldiers.Count)
                    TimeAlone += loop.Clock.Delta;
            }
            foreach (var soldier in soldiers)
            {
                var (raider, building) = (soldier.Blackboard.Target.Present, soldier.Blackboard.TargetBuilding.Present);
                if (raider is null && building is null)
                {
                    Rest(soldier, soldiers);
                    continue;
                }
                _resting.Remove(soldier);
                HasRunaways |= _open.Add(raider?.Squad ?? CampAt((raider ?? (ISceneItem)building!).Object.Transform.Position));
            }
        }

        private Squad CampAt(Vector3 place) => _camps.MinBy(camp => CharactersHelper.FlatDistance(camp.Transform.Position, place))!;

        private void Rest(CharacterView soldier, List<CharacterView> soldiers)
        {
            var place = soldier.Transform.Position;
            if (!_resting.TryGetValue(soldier, out var rest) || CharactersHelper.FlatDistance(rest.Place, place) > .5f
                || !soldiers.Exists(IsFightingNear) && !IsHeroAttackedNear())
                _resting[soldier] = (loop.Clock.Time, place);
            else
                HasIdle |= loop.Clock.Time > rest.Since + MaxIdleTime;

            bool IsFightingNear(CharacterView comrade)
                => comrade.Blackboard.Target.Present is { IsTowerCharacter: false }
                    && CharactersHelper.FlatDistance(comrade.Transform.Position, place) < NearFight;

            bool IsHeroAttackedNear() => characters.PlayerMain is { IsDeath: false } hero
                && CharactersHelper.FlatDistance(hero.Transform.Position, place) < NearFight
                && characters.Enemies.Any(enemy => Attacks(enemy, hero));
        }

        /// <summary>Whether an enemy attacks the hero. A tower shoots as soon as he is in range, before its guard has chosen a target.</summary>
        private static bool Attacks(CharacterView enemy, CharacterView hero)
            => (enemy.IsTowerCharacter || enemy.Blackboard.Target.Present == hero)
                && CharactersHelper.FlatDistance(enemy.Transform.Position, hero.Transform.Position) <= enemy.Blackboard.AttackDistance.Value;
    }
}
