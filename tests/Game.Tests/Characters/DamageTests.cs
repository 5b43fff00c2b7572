/*
 * Checks how damage, death, shields and healing change a character's health, and when a death is
 * announced. Damage changes the health at once, while death and its signal follow in a later step,
 * so the tests look at a character both before and after the game moves on. The list of recorded
 * signals fills while the game runs, and has to be requested before the blow.
 */
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class DamageTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly Cast _cast;

    public DamageTests()
    {
        _game.Arrive();
        _cast = new Cast(_game);
    }

    [Fact]
    public void TwoHitsInOneStepBothCountAndCauseOneDeathInTheNextStep()
    {
        var deaths = _game.RecordSignals<SignalCharacterDeath>();
        var enemy = _cast.AddEnemy(2, -14);
        // Two hits of 60% add up to 120%, so one leaves the enemy alive and the second takes the
        // health below 0.
        float damage = enemy.MaxHealth * .6f;
        enemy.ApplyDamage(new DamageData(damage, _cast.Hero), isBaseTarget: true);
        Assert.Equal(enemy.MaxHealth - damage, enemy.Health.Value);
        enemy.ApplyDamage(new DamageData(damage, null), isBaseTarget: true);
        Assert.Equal((enemy.MaxHealth - damage - damage, false), (enemy.Health.Value, enemy.IsDeath));
        // The second hit names no attacker, and doesn't wipe out the hero as the one who did
        // damage.
        Assert.Same(_cast.Hero, enemy.Blackboard.Damaging.Present);
        Assert.Null(enemy.DamagingLast);
        Assert.Empty(deaths);

        _game.Step();
        Assert.True(enemy.IsDeath);
        // A hit on somebody already dead mustn't announce a second death.
        enemy.ApplyDamage(new DamageData(damage, null), isBaseTarget: true);
        _game.Wait(2);
        Assert.Equal([new SignalCharacterDeath(enemy, IsDeathSelf: false)], deaths);
    }

    [Fact]
    public void TheSignalOfADeathTellsWhetherDeathSelfCausedIt()
    {
        var deaths = _game.RecordSignals<SignalCharacterDeath>();
        _cast.AddFriend(2, -14).DeathSelf();
        _game.Wait(2);
        Assert.True(Assert.Single(deaths).IsDeathSelf);
    }

    [Fact]
    public void ARenewedShieldBlocksHitsAndHealingForItsWholeTime()
    {
        var soldier = _cast.AddFriend(2, -14);
        soldier.SetHealth(40);
        // A shield lasts 2 seconds.
        soldier.SetInvulnerabilityDamage();
        _game.Wait(1.5f);
        soldier.SetInvulnerabilityDamage();
        // 3 seconds have passed since the first shield, which would have ended after 2, but only
        // 1.5 since the renewal.
        _game.Wait(1.5f);
        soldier.ApplyDamage(new DamageData(1000, null), isBaseTarget: true);
        soldier.SetHealth(60);
        Assert.Equal((40, 40), (soldier.Health.Value, soldier.Blackboard.CurrentHealth.Value));
        // 2.1 seconds after the renewal the shield is gone, so 10 damage takes 40 to 30.
        _game.Wait(.6f);
        soldier.ApplyDamage(new DamageData(10, null), isBaseTarget: true);
        Assert.Equal(30, soldier.Health.Value);
        soldier.RestoreHp();
        Assert.Equal((soldier.MaxHealth, soldier.MaxHealth), (soldier.Health.Value, soldier.Blackboard.CurrentHealth.Value));
    }

    public void Dispose() => _game.Dispose();
}
