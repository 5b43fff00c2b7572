/*
 * Plays out fights between the hero, soldiers, raiders and buildings, and checks who is struck,
 * with what, and when. The constructor arrives, sails to the island and then wraps the game in a
 * cast, which adds and removes fighters. Most tests clear the island of enemies first, so that
 * nobody else draws a blow. They place the opponents at chosen distances and let the game run
 * until health, target or a signal changes. Fighters with real definitions come from Add, simpler
 * ones from the cast.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

/// <summary>The hero, soldiers and raiders fight on the first island.</summary>
public sealed class FightTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly Cast _cast;

    public FightTests()
    {
        _game.Arrive();
        _game.Sail();
        _cast = new Cast(_game);
    }

    [Fact]
    public void OnAJourneyTheHeroStrikesEnemiesWithinReachUntilTheyFall()
    {
        var ends = _game.RecordSignals<SignalBattleComplete>();
        _cast.RemoveEnemies();
        // The far enemy stands 5 metres north of the hero. His starting place is kept, because the
        // later positions are measured from it.
        var (place, far) = (_cast.Hero.Transform.Position, _cast.AddEnemy(_cast.Hero.Transform.Position.X, _cast.Hero.Transform.Position.Z + 5));
        var reach = _cast.Hero.Object.FindNamed("Reach")!.Require<BlobShadow>();
        // On a journey he carries his weapon on the shoulder.
        Assert.True(_cast.Hero.Animator!.IsPlaying("Shoulder"));
        // The hero can't hold the weapon that this enemy asks for, so he uses his own.
        var near = _cast.AddEnemy(place.X + 1.8f, place.Z, roles: new OcWeaponTarget(new WeaponData("Trident")));
        _game.Wait(.5f);
        Assert.False(reach.IsLive);
        _game.StepUntil(() => near.IsGone, "the end of the nearer one");
        // A yaw of 90 looks along the x axis, where the nearer enemy stood, so he turned towards
        // the one he struck.
        Assert.InRange(_cast.Hero.Transform.Yaw, 70, 110);
        _game.Wait(2);
        // The far enemy is unhurt after 2 more seconds: the hero doesn't walk up to him by
        // himself.
        Assert.Equal(far.MaxHealth, far.Health.Value);
        // A line on the ground shows why he stands still.
        Assert.True(reach is { IsLive: true, Line.A: > 0 });
        // An enemy whose body touches it is struck.
        Assert.Equal(_cast.Hero.Blackboard.AttackDistance.Value - .5f, reach.Radius * BlobShadow.RingSize, .01f);
        // One enemy is left, so the battle isn't complete yet.
        Assert.Empty(ends);

        // Halves the distance to the far enemy, from 5 to 2.5 metres, which brings him within
        // reach and hides the line again.
        _game.WalkTo(place.X, place.Z + 2.5f);
        _game.Wait(.5f);
        Assert.False(reach.IsLive);
        _game.StepUntil(() => far.IsGone, "the end of the other");
        Assert.True(Assert.Single(ends).IsWin);
    }

    /// <summary>The camera looks down at an angle, so the head of a hero who stands this far south of a tower touches its foot on the screen.</summary>
    [Fact]
    public void TheHeroStrikesATowerThatHeSeemsToTouch()
    {
        _cast.RemoveEnemies();
        var tower = EnemyBuildings.Tower("tower", RaiderHomes.Crates, health: 60, damage: 1);
        // The tower is placed before it is added to the scene, 4.4 metres north of the hero.
        tower.Transform.Position = _game.Hero + new Vector3(0, 0, 4.4f);
        var target = _game.Loop.Scene.Add(tower).Require<OcBuildingTarget>();
        _game.StepUntil(() => target.CurrentHealth < target.MaxHealth, "his blow", timeout: 3);
    }

    /// <summary>Barracks attract him most of all buildings, and would bring the raider back.</summary>
    [Fact]
    public void TheHeroStrikesARaiderBeforeTheBarracksBesideHim()
    {
        _cast.RemoveEnemies();
        // Without its raiders, the nearest camp would take the barracks along.
        foreach (var camp in _game.Loop.Scene.FindAll<Squad>().ToList())
            camp.Object.Destroy();
        var barracks = _game.Loop.Scene.Add(EnemyBuildings.Barracks("barracks", RaiderHomes.Crates,
            new SceneObject("Camp", new Squad()).Require<Squad>(), health: 500));
        barracks.Transform.Position = _game.Hero + new Vector3(0, 0, 3.2f);
        var target = barracks.Require<OcBuildingTarget>();
        _game.StepUntil(() => target.CurrentHealth < target.MaxHealth, "his blow at the barracks", timeout: 3);
        // The raider's graph does nothing but wait, so he neither walks off nor fights back, and
        // the hero's choice depends on where the two targets stand.
        var raider = _cast.AddEnemy(_game.Hero.X + 1.5f, _game.Hero.Z, static _ => Graph.Wait(100));
        _game.StepUntil(() => raider.Health.Value < raider.MaxHealth, "his blow at the raider", timeout: 3);
        // Noted once the hero has turned to the raider. If it is the same when the raider dies, no
        // blow in between went to the barracks.
        float left = target.CurrentHealth;
        _game.StepUntil(() => raider.IsDeath, "the end of the raider");
        Assert.Equal(left, target.CurrentHealth);
        _game.StepUntil(() => target.CurrentHealth < left, "his next blow at the barracks", timeout: 3);
    }

    [Fact]
    public void ASoldierFightsWithHisOwnWeapon()
    {
        _cast.RemoveEnemies();
        var hand = new SceneObject("Hand");
        // With the animation event skipped, the blow doesn't depend on an event from an animation
        // to land.
        var spear = new WeaponData("Spear") { AttackSettings = new MeleeAttackSettings(new() { ShouldSkipAnimationAttackEvent = true }) };
        _game.Loop.Scene.Add(hand);
        var (soldier, enemy) = (_cast.AddFriend(2, -14, roles: new CcWeaponSelector(new WeaponSelectorData(spear, hand))), _cast.AddEnemy(3, -14));
        _game.Wait(.2f);
        // The target has to be set before the trigger, as the attack is started by hand here.
        soldier.Blackboard.Target.Value = enemy;
        soldier.SetAnimationTrigger("attack");
        _game.Wait(1);
        Assert.Equal("Spear", soldier.GetCurrentWeaponModelData()?.WeaponData.Id);
        // The health is lower by the damage of exactly one blow, so a blow that counted twice
        // would fail here too.
        Assert.Equal(enemy.MaxHealth - soldier.DamageCharacters, enemy.Health.Value);
    }

    [Theory]
    [InlineData("SoldierSpear", "RaiderClub")]
    [InlineData("ArcherHunter", "RaiderAxe")]
    [InlineData("HeavyMace", "RaiderShield")]
    public void ASoldierAndARaiderFightUntilOneFalls(string soldier, string raider)
    {
        var deaths = _game.RecordSignals<SignalCharacterDeath>();
        var (mine, other) = (Add(soldier, 6, -30), Add(raider, 6, -24));
        _game.StepUntil(() => mine.IsGone || other.IsGone, "the end of the fight");
        // Leaves time for a second death. Had both fallen, two signals would be recorded and the
        // next line would fail.
        _game.Wait(2);
        Assert.Single(deaths);
    }

    /// <summary>A designer may make the pause between two blows shorter than a blow, which then has to be faster.</summary>
    [Fact]
    public void WhoStrikesFasterThanHisBlowLastsStillHits()
    {
        _cast.RemoveEnemies();
        // Changes the definition in this game's own configuration, before the archer is made from
        // it.
        _game.Get<GameConfig>().GetCharacterDataById("ArcherHunter")!.AttackSpeed = .3f;
        Add("ArcherHunter", 6, -30);
        var raider = _cast.AddEnemy(6, -25);
        _game.StepUntil(() => raider.Health.Value < raider.MaxHealth, "a hit", timeout: 4);
    }

    /// <summary>Somebody who throws stones needs no rule of his own.</summary>
    [Fact]
    public void AShotSoundsAsItsSettingsSay()
    {
        _cast.RemoveEnemies();
        var (archer, stone) = (_game.Get<GameConfig>().GetCharacterDataById("ArcherHunter")!, new SoundFxData("stone"));
        // Copies the archer's settings and replaces nothing but the sound, so he shoots as before.
        // The cast fails if his definition doesn't use a ranged attack.
        archer.AttackSettings = new RangeAttackSettings(((RangeAttackSettings)archer.AttackSettings!).Data with { Sound = stone });
        var sounds = _game.RecordSignals<SignalPlaySoundFx>();
        Add("ArcherHunter", 6, -30);
        _cast.AddEnemy(6, -25);
        _game.StepUntil(() => sounds.Any(sound => sound.SoundFxData == stone), "a shot", timeout: 4);
    }

    [Fact]
    public void ARaiderTurnsOnAnArcherWhoShootsFromAfar()
    {
        _cast.RemoveEnemies();
        var (raider, archer) = (Add("RaiderClub", 6, -20), _cast.AddFriend(6, -32));
        // At 12 metres the raider finds no target by himself, which shows that it is the hit that
        // makes him turn on the archer.
        _game.Wait(2);
        Assert.Null(raider.Blackboard.Target.Present);
        // The archer is named as the attacker without shooting. The damage is just 1, so that the
        // raider survives to answer.
        raider.ApplyDamage(new DamageData(1, archer), isBaseTarget: true);
        _game.StepUntil(() => raider.Blackboard.Target.Present == archer, "his answer", timeout: 3);
    }

    [Fact]
    public void ASoldierWhoHelpsAFriendAgainstAGuardStrikesTheGuardsTower()
    {
        _cast.RemoveEnemies();
        // The guard is made first, because the tower takes him in when it is built.
        var guard = _game.Get<GameConfig>().GetCharactersTemplateById("TowerGuard")!.Make();
        var tower = EnemyBuildings.Tower("tower", RaiderHomes.Crates, health: 60, damage: 0, guard);
        tower.Transform.Position = new Vector3(6, 0, -20);
        var target = _game.Loop.Scene.Add(tower).Require<OcBuildingTarget>();
        // The paths have to take the new tower into account before anybody walks there.
        _game.Loop.Navigation.RebuildNow();
        // Registers the guard at the place he already has. It is read after the tower was moved.
        _cast.Controller.AddCharacterInLogic(guard, guard.Transform.Position, spendResources: false);
        // He wouldn't notice the tower from here.
        var soldier = Add("SoldierSpear", 6, -32);
        _game.Wait(2);
        // Without a call for help, the soldier leaves the tower alone for 2 seconds, so the later
        // damage comes from HelpFriend.
        Assert.Equal(target.MaxHealth, target.CurrentHealth);
        // The soldier is passed as his own friend. His opponent is the guard, yet it is the tower
        // that has to lose health.
        soldier.HelpFriend(soldier, guard);
        _game.StepUntil(() => target.CurrentHealth < target.MaxHealth, "his blow", timeout: 10);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Makes a fighter from his template and puts him into the scene before the controller takes
    /// him over at (x, 0, z), without charging for him. An unknown id gives no template and ends in
    /// an exception.
    /// </summary>
    private CharacterView Add(string id, float x, float z)
    {
        var fighter = _game.Loop.Scene.Add(_game.Get<GameConfig>().GetCharactersTemplateById(id)!.Make());
        _cast.Controller.AddCharacterInLogic(fighter, new Vector3(x, 0, z), spendResources: false);
        return fighter;
    }
}
