/*
 * Checks whom a character picks as its target by running a SetTarget node in the game loop and
 * reading the character's blackboard afterwards. The constructor first brings the game to the
 * island, and then the Cast adds people to it. AddSoldier and AddRaider give a character the node
 * under test, while those added through _cast directly get no such node and serve as targets or
 * friends. After every change a test calls WaitForChoice, because a choice is renewed only as game
 * time passes.
 */
using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Characters.Tasks;
using Keepshore.Game.Services.Scenes;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

/// <summary>The hero stands at (0, -30) on an island while another character chooses its target.</summary>
public sealed class TargetingTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly Cast _cast;

    public TargetingTests()
    {
        _game.Arrive();
        _game.Sail();
        _cast = new Cast(_game);
    }

    [Fact]
    public void TheNearestVisibleEnemyIsChosen()
    {
        var soldier = AddSoldier(6, -26);
        // From (6, -26) the first enemy is 3 away and the second 4.
        var (near, far) = (_cast.AddEnemy(6, -23), _cast.AddEnemy(2, -26));
        Assert.Same(near, WaitForChoice(soldier));

        var wall = _game.Loop.Scene.Add(new SceneObject("Wall", new Obstacle(Shape.Box(new Vector3(2, 4, .4f)))));
        // At z -24.5 the wall stands between the soldier at z -26 and the near enemy at z -23. The
        // line to the far enemy runs along z -26 and stays free.
        wall.Transform.Position = new Vector3(6, 0, -24.5f);
        _game.Loop.Navigation.RebuildNow();
        Assert.Same(far, WaitForChoice(soldier));

        // A character that can't be attacked doesn't attack either.
        soldier.SetCanBeAttacked(false);
        Assert.Null(WaitForChoice(soldier));
    }

    [Fact]
    public void APriorityKindIsChosenBeforeANearerEnemyAndTheHighestRatingWins()
    {
        var soldier = AddSoldier(6, -26);
        _cast.AddEnemy(6, -25);
        // The plain enemy is 1 away, the archer 3 and the chief about 3.6. The chief is the
        // furthest, so neither distance nor list order can explain his choice, only his rating of
        // 1.
        var (archer, chief) = (_cast.AddEnemy(6, -23, kind: "RaiderBow"), _cast.AddEnemy(4, -23, kind: "RaiderChief"));
        soldier.CharacterData.PriorityTargets = [archer.CharacterData, chief.CharacterData];
        chief.CharacterData.AgroRating = 1;
        Assert.Same(chief, WaitForChoice(soldier));
        Assert.Same(chief, soldier.Blackboard.PriorityTarget.Present);
    }

    [Fact]
    public void CloseCombatFightersIgnoreTheDefendersOfATowerUnlessAFriendNeedsHelp()
    {
        var raider = AddRaider(6, -14);
        var defender = _cast.AddFriend(6, -12);
        var tower = new OcBuildingTarget();
        _game.Loop.Scene.Add(new SceneObject("Tower", tower));
        defender.SetOcBuildingTarget(tower);
        Assert.Null(WaitForChoice(raider));
        // The raider himself is passed as the friend in need, which lifts the rule for this
        // defender although he still belongs to the tower.
        raider.HelpFriend(raider, defender);
        Assert.Same(defender, WaitForChoice(raider));
        // He is 3 away and the defender 2. He is chosen all the same, as he belongs to no tower.
        var soldier = _cast.AddFriend(6, -11);
        Assert.Same(soldier, WaitForChoice(raider));
    }

    [Fact]
    public void ALoneHeroIsNoticedFromFurtherAway()
    {
        var raider = AddRaider(0, -22, isIdle: true);
        // The hero is 8 away: beyond the idle distance of 5, but within 5 * 2 = 10 once the
        // multiplier is set.
        raider.Blackboard.IdleAgroDistance.Value = 5;
        Assert.Null(WaitForChoice(raider));
        raider.Blackboard.KingAgroRadiusMult.Value = 2;
        Assert.Same(_cast.Hero, WaitForChoice(raider));

        // The friend is over 14 away from the raider, too far to be chosen himself. His presence
        // ends the hero's solitude, so the plain distance of 5 counts again and the earlier target
        // is dropped.
        _cast.AddFriend(12, -30);
        Assert.Null(WaitForChoice(raider));
    }

    [Fact]
    public void AtHomeNobodyFights()
    {
        // The constructor has sailed away, so the home level has to be loaded again. The enemy is
        // then just 2 away, which rules out distance as the reason for the empty choice.
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        var soldier = AddSoldier(0, -12);
        _cast.AddEnemy(0, -10);
        Assert.Null(WaitForChoice(soldier));
    }

    public void Dispose() => _game.Dispose();

    private CharacterView AddSoldier(float x, float z) => _cast.AddFriend(x, z, ChooseTarget(isIdle: false));

    private CharacterView AddRaider(float x, float z, bool isIdle = false) => _cast.AddEnemy(x, z, ChooseTarget(isIdle));

    private static Func<CharacterBlackboard, Node> ChooseTarget(bool isIdle) => board => new SetTarget(board, isIdle);

    /// <summary>Returns the character's target after its next search.</summary>
    private CharacterView? WaitForChoice(CharacterView character)
    {
        // The wait has to be long enough for a new search, or the choice made before the latest
        // change would be read.
        _game.Wait(.8f);
        return character.Blackboard.Target.Present;
    }
}
