/*
 * Checks the damage buff through the service that grants it, the player's attribute it changes,
 * the icon with its timer, and the saved state. Time passes only in the simulated game, so tests
 * wait through the buff's 60 seconds. The last test works on the attribute directly, without a
 * buff.
 */
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

public sealed class BuffTests : IDisposable
{
    private const EBuffType Boost = EBuffType.IncreaseObjectDamage;

    private readonly GameFixture _game = new();

    public BuffTests() => _game.Arrive();

    private IBuffService Buffs => _game.Get<IBuffService>();
    /// <summary>
    /// The multiplier that the buff raises: 1 without it, 1.5 with it.
    /// </summary>
    private float Factor => _game.Get<AttributeContext>().PlayerEntity!.ObjectDamage.Mul;
    private UiBuffIconItemView Icon => _game.Get<UiBuffIconView>().iconView;

    [Fact]
    public void ABuffLastsForItsDurationEvenAcrossARestart()
    {
        Assert.False(Buffs.AddEffect(EBuffType.None));
        Assert.True(Buffs.AddEffect(Boost));
        _game.Step(2);
        Assert.Equal((true, 1.5f, true), (Buffs.HasEffect(Boost), Factor, Icon.IsShow()));
        _game.Wait(20);
        // A pause doesn't shorten it.
        _game.Loop.Clock.Scale = 0;
        _game.Wait(10);
        _game.Loop.Clock.Scale = 1;
        _game.Wait(20);
        // Two waits of 20 seconds from a duration of 60 leave 20. The 10 seconds at scale 0 don't
        // count.
        Assert.Equal("00:20", Icon.timerText.Text);
        _game.Fire(new SignalSaveGame());

        _game.Restart();
        _game.Arrive();
        Assert.Equal(1.5f, Factor);
        // Arriving takes up some of the 20 saved seconds, hence a range.
        Assert.InRange(_game.Save.BuffStates[0].Duration!.Value, 5, 20);
        _game.Wait(21);
        Assert.Equal((false, 1, false), (Buffs.HasEffect(Boost), Factor, Icon.IsShow()));
        Assert.Empty(_game.Save.BuffStates);
    }

    [Fact]
    public void AUniqueBuffReplacesTheActiveOne()
    {
        Buffs.AddEffect(Boost);
        _game.Wait(30);
        Buffs.AddEffect(Boost);
        // 30 + 31 = 61 seconds after the first buff, which would be over by now. The factor 1.5
        // shows that the second replaced it and wasn't added.
        _game.Wait(31);
        Assert.Equal((true, 1.5f), (Buffs.HasEffect(Boost), Factor));
        Buffs.RemoveEffect(Boost);
        _game.Step();
        Assert.Equal((false, 1), (Buffs.HasEffect(Boost), Factor));
    }

    [Fact]
    public void ATableWithoutVariablesIsRejected()
    {
        _game.Get<GameConfig>().ReplaceTable("buffs_data", """[{"type":1}]""");
        Buffs.AddEffect(Boost);
        _game.Wait(1);
        // The row has no variables, so the earlier table stays in force and still yields 1.5.
        Assert.Equal((true, 1.5f), (Buffs.HasEffect(Boost), Factor));
    }

    [Fact]
    public void BuffsToResourceDamageAddUp()
    {
        var hero = _game.Get<AttributeContext>().PlayerEntity!;
        // Multipliers are summed: 1 + .5 + .5 = 2, whereas multiplying would give 2.25.
        hero.IncMul(EAttributeType.ObjectDamage, .5f);
        hero.IncMul(EAttributeType.ObjectDamage, .5f);
        hero.IncAdd(EAttributeType.ObjectDamage, 2);
        // The base value is 0, so only the addition counts.
        Assert.Equal((2, 2), (hero.ObjectDamage.Mul, hero.GetFinal(EAttributeType.ObjectDamage)));
        hero.SubMul(EAttributeType.ObjectDamage, .5f);
        Assert.Equal(1.5f, hero.ObjectDamage.Mul);
    }

    public void Dispose() => _game.Dispose();
}
