using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Battle.Weapons;
using Keepshore.Game.Characters.Soldiers;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class FightTests
{
    [Fact]
    public void OnAJourneyTheHeroStrikesEnemiesWithinReachUntilTheyFall()
    {
        using var game = new GameFixture();
        game.Arrive();
        game.Sail();
        var (cast, ends) = (new Cast(game), game.RecordSignals<SignalBattleComplete>());
        cast.RemoveEnemies();
        var (place, far) = (cast.Hero.Transform.Position, cast.AddEnemy(cast.Hero.Transform.Position.X, cast.Hero.Transform.Position.Z + 4));
        // On a journey he carries his weapon on the shoulder.
        Assert.True(cast.Hero.Animator!.IsPlaying("Shoulder"));
        // The hero can't hold the weapon that this enemy asks for, so he uses his own.
        var near = cast.AddEnemy(place.X + 1.8f, place.Z, roles: new OcWeaponTarget(new WeaponData("Trident")));
        game.StepUntil(() => near.IsGone, "the end of the nearer one");
        Assert.InRange(cast.Hero.Transform.Yaw, 70, 110);
        game.Wait(2);
        Assert.Equal(far.MaxHealth, far.Health.Value);
        Assert.Empty(ends);

        game.WalkTo(place.X, place.Z + 2.5f);
        game.StepUntil(() => far.IsGone, "the end of the other");
        Assert.True(Assert.Single(ends).IsWin);
    }

    /// <summary>The camera looks down at an angle, so the head of a hero who stands this far south of a tower touches its foot on the screen.</summary>
    [Fact]
    public void TheHeroStrikesATowerThatHeSeemsToTouch()
    {
        using var game = new GameFixture();
        game.Arrive();
        game.Sail();
        new Cast(game).RemoveEnemies();
        var tower = EnemyBuildings.Tower("tower", RaiderHomes.Crates, health: 60, damage: 1);
        tower.Transform.Position = game.Hero + new Vector3(0, 0, 4.4f);
        var target = game.Loop.Scene.Add(tower).Require<OcBuildingTarget>();
        game.StepUntil(() => target.CurrentHealth < target.MaxHealth, "his blow", timeout: 3);
    }

    /// <summary>Barracks attract him most of all buildings, and would bring the raider back.</summary>
    [Fact]
    public void TheHeroStrikesARaiderBeforeTheBarracksBesideHim()
    {
        using var game = new GameFixture();
        game.Arrive();
        game.Sail();
        var cast = new Cast(game);
        cast.RemoveEnemies();
        // Without its raiders, the nearest camp would take the barracks along.
        foreach (var camp in game.Loop.Scene.FindAll<Squad>().ToList())
            camp.Object.Destroy();
        var barracks = game.Loop.Scene.Add(EnemyBuildings.Barracks("barracks", RaiderHomes.Crates,
            new SceneObject("Camp", new Squad()).Require<Squad>(), health: 500));
        barracks.Transform.Position = game.Hero + new Vector3(0, 0, 3.2f);
        var target = barracks.Require<OcBuildingTarget>();
        game.StepUntil(() => target.CurrentHealth < target.MaxHealth, "his blow at the barracks", timeout: 3);
        var raider = cast.AddEnemy(game.Hero.X + 1.5f, game.Hero.Z, static _ => Graph.Wait(100));
        game.StepUntil(() => raider.Health.Value < raider.MaxHealth, "his blow at the raider", timeout: 3);
        float left = target.CurrentHealth;
        game.StepUntil(() => raider.IsDeath, "the end of the raider");
        Assert.Equal(left, target.CurrentHealth);
        game.StepUntil(() => target.CurrentHealth < left, "his next blow at the barracks", timeout: 3);
    }

    [Fact]
    public void ASoldierFightsWithHisOwnWeapon()
    {
        using var game = new GameFixture();
        game.Arrive();
        var cast = new Cast(game);
        var hand = new SceneObject("Hand");
        var spear = new WeaponData("Spear") { AttackSettings = new MeleeAttackSettings(new() { ShouldSkipAnimationAttackEvent = true }) };
        game.Loop.Scene.Add(hand);
        var (soldier, enemy) = (cast.AddFriend(2, -14, roles: new CcWeaponSelector(new WeaponSelectorData(spear, hand))), cast.AddEnemy(3, -14));
        game.Wait(.2f);
        soldier.Blackboard.Target.Value = enemy;
        soldier.SetAnimationTrigger("attack");
        game.Wait(1);
        Assert.Equal("Spear", soldier.GetCurrentWeaponModelData()?.WeaponData.Id);
        Assert.Equal(enemy.MaxHealth - soldier.DamageCharacters, enemy.Health.Value);
    }
}
