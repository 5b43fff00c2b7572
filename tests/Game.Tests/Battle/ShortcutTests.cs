using System.Numerics;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Timing;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>
/// Players who want the reward without the battle. Those without soldiers have the best ballista, which they may man as often as they like; from the
/// third island on, none of them may win. Others sail only for the crates, which must pay less than work.
/// </summary>
public sealed class ShortcutTests : IDisposable
{
    private const float FightTimeout = 600;

    private readonly GameFixture _game = new();

    private Vector3 _landing;

    private ICharactersController Characters => _game.Get<ICharactersController>();
    private IBattleController Battle => _game.Get<IBattleController>();
    private OcBallista Ballista => _game.Loop.Scene.Find<OcBallista>()!;

    /// <param name="lessons">Number of lessons in damage, and as many in health: typically 5 at the third island and 16 at the last one.</param>
    /// <param name="retreats">Whether the hero retreats to the landing whenever he is hurt, and returns only when he has healed.</param>
    [Theory]
    [InlineData(3, 5, true)]
    [InlineData(8, 16, false)]
    public void NobodyWinsWithoutSoldiers(int island, int lessons, bool retreats)
    {
        Sail(island, lessons);
        int raiders = Characters.Enemies.Count;
        ShootAll();
        Assert.InRange(Characters.Enemies.Count, 1, raiders - 1);
        Fight(retreats);
        Assert.Equal(BattleOutcome.Lost, Battle.Outcome);
    }

    /// <summary>He has learnt much by the second round, and runs past the raiders.</summary>
    [Theory]
    [InlineData(13)]
    [InlineData(16)]
    public void NobodyFellsAKeepOfTheSecondRoundAlone(int island)
    {
        Sail(island, lessons: 16);
        var keep = _game.Loop.Scene.FindAll<OcBuildingTarget>().Find(static target => target.Entity.HasCastleMainLevel)!;
        double end = _game.Loop.Clock.Realtime + FightTimeout;
        while (Battle.Outcome == BattleOutcome.Open && _game.Loop.Clock.Realtime < end)
        {
            if (Characters.PlayerMain is { IsDeath: false } hero && _game.Loop.Input.HasStick)
                Go(hero, keep.Transform.Position, .5f);
            else
                _game.Wait(.2f);
        }
        Assert.Equal(BattleOutcome.Lost, Battle.Outcome);
    }

    [Fact]
    public void WorkPaysMoreThanCratesAlone()
    {
        const float WorkTime = 240;
        double work = MeasureGain(static game => new KeenPlayer(game.Player, game.Services).GatherFor(GameConfig.REGULAR_COINS, WorkTime));
        Assert.InRange(MeasureGain(static game => new Raider(game.Player, () => game.Services).BreakCrates()), 1, work);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Returns by how much the purse grows in a minute, with all goods in coins. The player begins with an empty one.</summary>
    private static double MeasureGain(Action<GameFixture> play)
    {
        const int Island = 8;
        using var game = new GameFixture(stage: PreparedGame.LateGame with
        {
            PlayerLevel = 20, Purse = PreparedGame.LateGame.Purse.ToDictionary(static good => good.Key, static _ => 0L),
        });
        game.Arrive();
        game.Get<ISceneController>().SetCurrentLevelIndex(Island - 1);
        var (before, start) = (Count(), game.Loop.Clock.Realtime);
        play(game);
        return (Count() - before) * 60 / (game.Loop.Clock.Realtime - start);

        double Count() => game.Get<ICurrencyController>().Currencies.Sum(good => (double)good.Value * game.Get<GameConfig>().GetCurrenciesData()
            .GetDataById(good.Key)!.BasePrice);
    }

    private void Sail(int island, int lessons)
    {
        _game.Arrive();
        for (int i = 0; i < lessons; i++)
        {
            _game.Get<IUpgradeSequenceController>().UpgradeCharacter(Characters.PlayerMain!, EUpgradeSequenceType.Damage);
            _game.Get<IUpgradeSequenceController>().UpgradeCharacter(Characters.PlayerMain!, EUpgradeSequenceType.Health);
        }
        _game.Save.ArmyTransfer = [new ArmyTransferVo { BuildingId = "BuildingBallista", Level = 1 }];
        _game.Give("BallistaExperience", 100_000);
        _game.Get<ISceneController>().SetCurrentLevelIndex(island - 1);
        _game.Sail(island - 1);
        _landing = _game.Hero;
    }

    /// <summary>Mans the ballista again and again until a run kills nobody.</summary>
    private void ShootAll()
    {
        var (run, button) = (_game.Get<BallistaRun>(), _game.Get<UiBallistaView>().buttonAttack);
        for (int left = int.MaxValue; Characters.Enemies.Count < left;)
        {
            left = Characters.Enemies.Count;
            _game.Get<Clock>().SkipDate(TimeSpan.FromHours(1));
            var place = Ballista.ActivateTriggerZone.Transform.Position;
            _game.WalkTo(place.X, place.Z - 3);
            _game.WalkTo(place);
            _game.StepUntil(() => run.IsInAttackProcess, "the ballista");
            while (run.IsInAttackProcess)
            {
                Aim();
                if (button.IsAvailable)
                    _game.Press(Key.Space);
                _game.Step();
            }
        }
    }

    private void Aim()
    {
        var from = Ballista.TargetIndicator.Transform.Position;
        var offset = Characters.Enemies.Select(raider => raider.Transform.Position - from).MinBy(static offset => offset.LengthSquared());
        var key = MathF.Abs(offset.X) > MathF.Abs(offset.Z) ? offset.X > 0 ? Key.D : Key.A : offset.Z > 0 ? Key.W : Key.S;
        _game.Player.HoldKeys(MathF.Min(.3f, offset.Length() / Ballista.SpeedTargetMove), key);
    }

    private void Fight(bool retreats)
    {
        double end = _game.Loop.Clock.Realtime + FightTimeout;
        bool rests = false;
        while (Battle.Outcome == BattleOutcome.Open && _game.Loop.Clock.Realtime < end)
        {
            if (Characters.PlayerMain is not { IsDeath: false } hero || !_game.Loop.Input.HasStick)
            {
                _game.Wait(.2f);
                continue;
            }
            rests = retreats && hero.Health.Value < hero.MaxHealth * (rests ? .95f : .6f);
            if (rests)
                Go(hero, _landing, 1);
            else if (Characters.Enemies.MinBy(raider => Vector3.Distance(raider.Transform.Position, hero.Transform.Position)) is { } next)
                Go(hero, next.Transform.Position, .5f);
            else
                return;
        }
    }

    private void Go(CharacterView hero, Vector3 place, float pause)
    {
        double end = _game.Loop.Clock.Realtime + 4;
        _game.Player.WalkTo(place, near: 2,
            shouldStop: () => hero.IsGone || hero.IsDeath || Battle.Outcome != BattleOutcome.Open || _game.Loop.Clock.Realtime > end);
        _game.Wait(pause);
    }
}
