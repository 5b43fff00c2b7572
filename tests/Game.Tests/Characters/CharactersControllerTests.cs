/*
 * Tests how the characters controller keeps its lists of enemies, players and bots, and what
 * follows from a spawn, a blow, a death or a revival. Each test starts in a level where the hero
 * has arrived, and adds the people it needs through Cast. Deaths are mostly fired as signals by
 * hand, so the result can be checked at once without playing a fight. Signals are recorded from
 * the moment RecordSignals is called, which is why that call comes before the events.
 */
using System.Numerics;
using Keepshore.Content.Clips;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Visuals.Clips;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class CharactersControllerTests : IDisposable
{
    private const string Kind = "Clerk";

    private readonly GameFixture _game = new();

    private readonly Cast _cast;

    public CharactersControllerTests()
    {
        _game.Arrive();
        _cast = new Cast(_game);
    }

    /// <summary>
    /// The three requests are made in the same step. The first bot comes after half a second, and
    /// the others follow one step apart, so a crowd never appears in a single step.
    /// </summary>
    [Fact]
    public void BotsAppearOneByOneHalfASecondAfterTheirRequest()
    {
        var point = _game.Loop.Scene.Add(new SceneObject("Door"));
        point.Transform.Position = new Vector3(0, 0, -12);
        var arrivals = new List<(string Name, long Step)>();
        long start = _game.Loop.Clock.Step;
        foreach (string name in (ReadOnlySpan<string>)["a", "b", "c"])
            _cast.Controller.SpawnCharacterBot(Kind, point, bot => arrivals.Add((name, _game.Loop.Clock.Step - start)));
        // An unknown kind is answered with null inside the call itself, so it overtakes the three
        // requests made before it and leaves no bot behind.
        _cast.Controller.SpawnCharacterBot("Nobody", point, bot => arrivals.Add((bot is null ? "none" : "somebody", 0)));
        Assert.Equal([("none", 0)], arrivals);

        _game.Wait(1);
        Assert.Equal(["none", "a", "b", "c"], arrivals.Select(static entry => entry.Name));
        // One step of tolerance is allowed for the half second. The next line is exact, counted
        // from the first arrival.
        Assert.InRange(arrivals[1].Step, Clock.StepsPerSecond / 2, Clock.StepsPerSecond / 2 + 1);
        Assert.Equal([arrivals[1].Step + 1, arrivals[1].Step + 2], arrivals.Skip(2).Select(static entry => entry.Step));
        Assert.Equal(3, _cast.Controller.Bots.Count);
        Assert.Equal(3, _cast.Controller.Bots.Select(static bot => bot.Guid).Where(static guid => guid.Length > 0).Distinct().Count());
    }

    [Fact]
    public void CharactersWithAJobAreBotsAndNotFighters()
    {
        // The raider's role is no job.
        var raider = _cast.AddEnemy(2, -14, roles: new OcWeaponTarget(new WeaponData("Default")));
        var seller = _cast.AddFriend(4, -14, roles: new CcSeller());
        Assert.Equal([raider], _cast.Controller.Enemies);
        Assert.Equal([seller], _cast.Controller.Bots);
        Assert.DoesNotContain(seller, _cast.Controller.Players);
    }

    /// <summary>
    /// The entrance clip lasts half a second. A wave requested during it has to wait, so nothing is
    /// seen at first, but it has begun after 0.6 seconds.
    /// </summary>
    [Fact]
    public void ABotWavesAfterItsEntranceUnlessItIsCalledBackToWork()
    {
        var entrance = new OvroAnimator(new KeyedClip("show", new OvroAnimationClip(.5f)));
        var bot = _cast.AddFriend(2, -14, roles: [new CcSeller(), new Animator(PeopleMotions.All), entrance]);
        _game.Step();
        _cast.Controller.ShowBotsWaving(true, bot);
        Assert.False(IsWaving());
        _game.Wait(.6f);
        Assert.True(IsWaving());
        _cast.Controller.ShowBotsWaving(false, bot);
        Assert.False(IsWaving());
        // Request and recall come in the same step. The wait of a second outlasts the clip and
        // shows that no delayed wave is left over.
        _cast.Controller.ShowBotsWaving(true, bot);
        _cast.Controller.ShowBotsWaving(false, bot);
        _game.Wait(1);
        Assert.False(IsWaving());

        bool IsWaving() => bot.Animator!.Number(CharacterMotions.Waving) > 0;
    }

    [Fact]
    public void TheLastEnemysDeathIsReportedAsAVictoryOnceAndTheHerosDeathAsADefeat()
    {
        var (ends, dead) = (_game.RecordSignals<SignalBattleComplete>(), new List<CharacterView>());
        _cast.Controller.OnDeathCharacter.Subscribe(dead.Add);
        var (first, second) = (_cast.AddEnemy(2, -14), _cast.AddEnemy(4, -14));
        // One raider still lives, so no end of the battle may be reported yet.
        _game.Fire(new SignalCharacterDeath(first, false));
        Assert.Empty(ends);
        _game.Fire(new SignalCharacterDeath(second, false));
        // A destroyed building is another occasion to check for victory. With no enemies left, it
        // must not report the same victory again.
        _game.Fire(new SignalBuildingDestroyComplete());
        Assert.Equal([new SignalBattleComplete(IsWin: true)], ends);
        Assert.Equal([first, second], dead);
        Assert.True(first.IsGone);

        var over = _game.RecordSignals<SignalPlayersSoldiersOver>();
        _game.Fire(new SignalCharacterDeath(_cast.AddFriend(2, -14), false));
        Assert.Single(over);
        _game.Fire(new SignalCharacterDeath(_cast.Hero, false));
        Assert.Equal(new SignalBattleComplete(IsWin: false), ends[^1]);
        Assert.Null(_cast.Controller.PlayerMain);
        // Without a hero, every place counts as near him.
        Assert.True(_cast.Controller.CheckPlayerMainDistancePosition(new Vector3(1000)));
    }

    /// <summary>
    /// The stock holds 10. The claims of 5 and 2 leave 3 free, and 8 for the worker himself, whose
    /// own claim is left out of the sum.
    /// </summary>
    [Fact]
    public void ADestroyedWorkerIsOnNoListAndReservesNoGoods()
    {
        var (worker, other, stock) = (_cast.AddFriend(2, -14, roles: new CcSeller()), _cast.AddFriend(4, -14, roles: new CcSeller()), new Stock());
        stock.Add("Wood", 10);
        stock.Claim(worker, "Wood", 9);
        // A new claim of the same worker replaces his former one.
        var second = stock.Claim(worker, "Wood", 5);
        stock.Claim(other, "Wood", 2);
        Assert.Equal((3, 8), (stock.Free("Wood"), stock.Free("Wood", except: worker)));
        Assert.Equal([worker, other], _cast.Controller.Bots);

        worker.Object.Destroy();
        Assert.Equal(8, stock.Free("Wood"));
        Assert.Equal([other], _cast.Controller.Bots);
        // The claim already ended with its worker. Disposing it afterwards must not give the goods
        // back twice, so 8 stays 8.
        second.Dispose();
        // Taking a character out of the logic only removes him from the list. His claim of 2
        // stays, unlike after the destruction of his object.
        _cast.Controller.RemoveCharacterFromLogic(other);
        Assert.Equal(8, stock.Free("Wood"));
        Assert.Empty(_cast.Controller.Bots);
    }

    /// <summary>
    /// The hut's OcSquadRepair names the raider's squad, and that is what keeps him. His object is
    /// switched off instead of destroyed, and his squad is not reported as defeated.
    /// </summary>
    [Fact]
    public void AFallenRaiderWhoseCampIsRestoredIsKeptAndRevivedWithFullHealth()
    {
        var reports = _game.RecordSignals<SignalAnalyticsCustomSend>();
        var squad = _game.Loop.Scene.Add(new SceneObject("Camp")).Add(new Squad());
        var raider = _cast.AddEnemy(2, -14);
        raider.SetSquad(squad);
        _game.Loop.Scene.Add(new SceneObject("Hut", new BuildingView("Castle") { IsEnemy = true }, new OcSquadRepair { Squad = squad }));

        raider.SetHealth(0);
        _game.Fire(new SignalCharacterDeath(raider, false));
        Assert.False(raider.IsGone || raider.Object.IsActive);
        Assert.Empty(_cast.Controller.Enemies);

        // The revival must undo everything his death changed: his place among the enemies, his
        // health, which was set to 0, and his agent.
        _cast.Controller.RespawnCharacter(raider, canBattle: true);
        Assert.Equal([raider], _cast.Controller.Enemies);
        Assert.Equal(raider.MaxHealth, raider.Health.Value);
        Assert.True(raider.Agent!.IsEnabled);
        Assert.DoesNotContain(reports, static sent => sent.EventName == "squad_defeated");
    }

    [Fact]
    public void ADyingSoldierDoesNotCheer()
    {
        var (fallen, other) = (_cast.AddFriend(2, -14, roles: new Animator(PeopleMotions.All)),
            _cast.AddFriend(4, -14, roles: new Animator(PeopleMotions.All)));
        fallen.DeathSelf();
        // The cheer is started only after the death is complete, so it could replace the death
        // animation if the dead were not left out.
        _game.StepUntil(() => fallen.IsDeath, "his end");
        _cast.Controller.StartPlayVictoryAnimationLoopPlayers();
        _game.Wait(.1f);
        Assert.Equal((true, true), (fallen.Animator!.IsPlaying("Death"), other.Animator!.IsPlaying("Victory")));
    }

    /// <param name="distance">Maximum distance of the attacked character in metres, or 0 for no limit. The ally stands 4 metres away.</param>
    [Theory]
    [InlineData(EFriendHelpMode.Ignore, 0, false)]
    [InlineData(EFriendHelpMode.Anyone, 0, true)]
    [InlineData(EFriendHelpMode.Anyone, 3, false)]
    [InlineData(EFriendHelpMode.Anyone, 5, true)]
    [InlineData(EFriendHelpMode.Squad, 0, false)]
    public void AlliesHelpAccordingToTheirMode(EFriendHelpMode mode, float distance, bool helps)
    {
        var (victim, ally) = (_cast.AddEnemy(2, -14), _cast.AddEnemy(6, -14));
        ally.Blackboard.FriendHelpMode.Value = mode;
        ally.Blackboard.FriendHelpDistance.Value = distance;
        // The blow itself tells the allies. With a limit of 3 the ally 4 metres away stays out,
        // with 5 he turns on the hero. In Squad mode he does nothing, as neither raider was given
        // a squad.
        victim.ApplyDamage(new DamageData(1, _cast.Hero), isBaseTarget: true);
        Assert.Equal(helps ? _cast.Hero : null, ally.Blackboard.FriendDamaging.Present);
        Assert.Null(victim.Blackboard.FriendDamaging.Present);
    }

    /// <summary>
    /// The multiplier is set before the raider is added, because his health is checked right after
    /// he joins. It raises his maximum too, so he starts unhurt, and the friend keeps the plain
    /// value.
    /// </summary>
    [Fact]
    public void TheIslandsTableScalesTheEnemiesHealth()
    {
        _game.Sail();
        // The island's own enemies would otherwise appear among the targets compared below.
        _cast.RemoveEnemies();
        var island = _game.Get<GameConfig>().GetIslandsTableData().TableData[_game.Get<ISceneController>().CurrentLevelIndex];
        island.EnemyHPMultiplier = 2;
        var (enemy, friend) = (_cast.AddEnemy(2, -28), _cast.AddFriend(0, -28));
        Assert.Equal(enemy.CharacterData.MaxHealth * 2, enemy.Health.Value);
        Assert.Equal(enemy.CharacterData.MaxHealth * 2, enemy.MaxHealth);
        Assert.Equal(friend.CharacterData.MaxHealth, friend.Health.Value);
        // Each side attacks the other one.
        Assert.Equal([enemy], _cast.Controller.GetTargets(isEnemy: false));
        Assert.Equal([_cast.Hero, friend], _cast.Controller.GetTargets(isEnemy: true));
    }

    [Fact]
    public void TheTableCanRemoveTheEnemiesNearestToTheCourt()
    {
        _game.Sail();
        var (enemies, island) = (_cast.Controller.Enemies.Select(static enemy => enemy.Transform.Position.Z).Order().ToList(),
            _game.Get<GameConfig>().GetIslandsTableData().TableData[0]);
        // Adding to the table's value keeps what it already removes, so the second visit has
        // exactly two enemies fewer. Sorted by Z, those are the last two of the first visit.
        island.ForceRemoveUnits += 2;
        _game.Sail();
        // The court, where the hero captures the island, lies behind the last camp.
        Assert.Equal(enemies[..^2], _cast.Controller.Enemies.Select(static enemy => enemy.Transform.Position.Z).Order(),
            static (a, b) => MathF.Abs(a - b) < .1f);
    }

    public void Dispose() => _game.Dispose();
}
