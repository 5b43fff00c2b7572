/*
 * Runs behaviour tasks on characters in the home level, where the constructor arrives without
 * sailing on. Most tests hand the Cast a small graph for a new character, fill the blackboard
 * values that the graph reads, let game time pass and then check the character's position, turn or
 * switched-off parts. The test of the hero's recovery uses the behaviour he already has.
 */
using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Characters.Tasks;
using Keepshore.Game.Platform;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class TaskTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly Cast _cast;

    public TaskTests()
    {
        _game.Arrive();
        _cast = new Cast(_game);
    }

    [Fact]
    public void TheHeroRecoversPartOfHisHealthEachSecond()
    {
        // Recording starts before the wait at full health, so the list also proves that no advert
        // is asked for without a wound.
        var adverts = _game.RecordSignals<SignalShowInterstitial>();
        var board = _cast.Hero.Blackboard;
        _game.Wait(5);
        Assert.Empty(adverts);

        _cast.Hero.SetHealth(_cast.Hero.MaxHealth * .75f);
        // HealAmount acts as the number of seconds for a full recovery, so one portion is
        // MaxHealth / HealAmount. The extra 1.1 s leaves room for exactly one portion. With a
        // HealAmount of 10, health would go from 75% to 85%.
        _game.Wait(_cast.Hero.CharacterData.TimeToStartHealing + 1.1f);
        Assert.Equal(_cast.Hero.MaxHealth * (.75f + 1 / _cast.Hero.CharacterData.HealAmount), _cast.Hero.Health.Value, .01f);
        // The missing quarter takes a quarter of HealAmount in seconds, and one more second covers
        // the rounding up to whole portions. The last portion must not lift health above the
        // maximum.
        _game.Wait(_cast.Hero.CharacterData.HealAmount * .25f + 1);
        // The blackboard and the character each hold a health value, and both must agree.
        Assert.Equal((board.MaxHealth.Value, board.MaxHealth.Value), (board.CurrentHealth.Value, _cast.Hero.Health.Value));
        Assert.Equal([new SignalShowInterstitial("ad_interstitial_heal_after_combat")], adverts);
    }

    [Fact]
    public void ASoldierWalksToTheFootOfHisTargetsTower()
    {
        var tower = new OcBuildingTarget();
        // From the soldier at (2, -14) the tower lies 6 along x and the defender 6 along z. Ending
        // within .5 of the tower therefore shows that he did not walk to the defender himself.
        _game.Loop.Scene.Add(new SceneObject("Tower", tower)).Transform.Position = new Vector3(8, 0, -14);
        var defender = _cast.AddEnemy(2, -20);
        defender.SetOcBuildingTarget(tower);
        var soldier = _cast.AddFriend(2, -14, board => new SetDestinationTarget(board.Target, 4f));
        soldier.Blackboard.Target.Value = defender;
        _game.Wait(3);
        Assert.True(Vector3.Distance(tower.Transform.Position, soldier.Transform.Position) < .5f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATurnHasAConstantSpeedAndLastsOneStepUnlessItIsWaitedFor(bool waits)
    {
        int ends = 0;
        // The turn goes at 2 radians per second, so a step of 1/60 s gives about 1.9 degrees. The
        // 90 degrees to UnitX take about .8 s, which fits into the wait of 1 s. Without waiting,
        // the sequence goes on after the first step and the turn stays unfinished.
        var soldier = _cast.AddFriend(2, -14, _ => Graph.Sequence(new RotationToVector(Vector3.UnitX, 2f, waitActionFinish: waits), Graph.Do(() => ends++)));
        _game.Step();
        Assert.Equal(float.RadiansToDegrees(2f / 60), soldier.Transform.Yaw, .01f);
        Assert.Equal(waits ? 0 : 1, ends);
        _game.Wait(1);
        Assert.Equal(1, ends);
        Assert.Equal(waits, soldier.Transform.Yaw >= 85);
    }

    [Fact]
    public void SoldiersAtHomeAreSwitchedOffSoonAfterTheirArrival()
    {
        // The long wait keeps the graph from ending by itself, so its stopped state can come only
        // from the task before it. The checks at 1.9 s and 2.1 s enclose the moment of switching
        // off.
        var soldier = _cast.AddFriend(2, -14, static board => Graph.Sequence(new DisableIfGameLevel(board.CharactersController), Graph.Wait(60)));
        _game.Wait(1.9f);
        Assert.True(soldier.Agent!.IsEnabled);
        _game.Wait(.2f);
        Assert.False(soldier.Agent.IsEnabled);
        Assert.Equal(GraphState.Stopped, soldier.GraphOwner!.State);
        // Switching him off must not remove him from the controller's list.
        Assert.Contains(soldier, _cast.Controller.Players);
    }

    [Fact]
    public void ACharacterSwitchedOffOnItsWayIsNotDetectedByZones()
    {
        var body = new Body(Shape.Upright(.4f, 1.8f));
        var soldier = _cast.AddFriend(2, -14, static board => new SetDestinationGameObject(board.SquadTarget, 4f), roles: body);
        soldier.Blackboard.SquadTarget.Value = _cast.Hero.Object;
        // He needs a moment to set off, because the case concerns a character that is switched off
        // while walking.
        _game.Wait(.2f);
        soldier.EnableAi(false);
        Assert.False(body.IsEnabled);
    }

    public void Dispose() => _game.Dispose();
}
