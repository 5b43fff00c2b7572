/*
 * Checks how lessons and upgrades change the stats of the hero and of soldiers, and how they are
 * saved, locked, timed and offered. Each test has its own game, already arrived, and works mostly
 * through the upgrade controller, which raises levels and computes values from them. A timed
 * lesson passes through a fixed order: StartTimer, a wait that SpeedUp can shorten, then Claim.
 */
using Keepshore.Engine.Timing;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Tests.Characters;
using Xunit;

namespace Keepshore.Game.Tests.Inventory;

/// <summary>
/// Lessons of the hero, and upgrades of soldiers. The hero deals 25 damage to resource objects, 4 more with the simplest tool, and 9 more after the first
/// level of its lesson.
/// </summary>
public sealed class LessonTests : IDisposable
{
    private const EUpgradeSequenceType Axe = EUpgradeSequenceType.ObjectsDamageItemTypeAxe;

    private readonly GameFixture _game = new();

    public LessonTests() => _game.Arrive();

    private IUpgradeSequenceController Upgrades => _game.Get<IUpgradeSequenceController>();
    private CharacterView Hero => _game.Get<ICharactersController>().PlayerMain!;

    [Fact]
    public void ALessonRaisesTheToolsDamageAndIsSaved()
    {
        // Recording has to begin before the upgrade, or its event would be missed.
        var events = _game.RecordSignals<SignalAnalyticsCustomSend>();
        Assert.Equal(25 + 4, Upgrades.GetValue(Axe, Hero));
        Upgrades.UpgradeCharacter(Hero, Axe);
        // The lesson's 9 and the tool's 4 are both added to the hero's 25. The pickaxe below stays
        // at 29.
        Assert.Equal(25 + 9 + 4, Upgrades.GetValue(Axe, Hero));
        Assert.Equal(25 + 4, Upgrades.GetValue(EUpgradeSequenceType.ObjectsDamageItemTypePickaxe, Hero));
        // Single also demands that one upgrade sends one such event. Its level is the one just
        // reached, as text.
        Assert.Equal("1", events.Single(static sent => sent.EventName == "upgrade_purchased").EventData!["level"]);

        _game.Restart();
        _game.Arrive();
        Assert.Equal(25 + 9 + 4, Upgrades.GetValue(Axe, Hero));
    }

    [Fact]
    public void TheLessonForAllResourcesCountsForEveryTool()
    {
        Upgrades.UpgradeCharacter(Hero, EUpgradeSequenceType.ObjectsDamage);
        // The 15 of the general lesson reach both tools: 25 + 4 + 15 = 44.
        Assert.Equal([25 + 4 + 15, 25 + 4 + 15], [Upgrades.GetValue(Axe, Hero), Upgrades.GetValue(EUpgradeSequenceType.ObjectsDamageItemTypePickaxe, Hero)]);
    }

    [Fact]
    public void SavedLevelsAreMatchedToTheExistingLessons()
    {
        // No lesson raises the second stat any more, and the player has not learnt it.
        _game.Save.MainPlayerUpgrades = [new() { Type = EUpgradeSequenceType.Speed, Level = 2 },
            new() { Type = EUpgradeSequenceType.DamageDecrease }];
        // Writes the changed levels, so that the restart loads them.
        _game.Fire(new SignalSaveGame());
        _game.Restart();
        _game.Arrive();
        // One entry for each lesson that exists: those missing in the save are added, and the one
        // without a lesson is dropped.
        Assert.Equal(Hero.CharacterData.UpgradeSequenceList.Count, Upgrades.UpgradesCharacter!.Count);
        Assert.Equal((EUpgradeSequenceType.Speed, 2), (Upgrades.UpgradesCharacter[0].Type, Upgrades.UpgradesCharacter[0].Level));
        // 10 metres per second, and 1 more at the second level.
        Assert.Equal(11, Hero.SpeedMove);
    }

    /// <summary>
    /// The character's own value is 10 and the two steps are 2 and 5. Add gives 12 and 15, Multiply
    /// 20 and 50, Replace 2 and 5.
    /// </summary>
    [Theory]
    [InlineData(EUpgradeSequenceApplyType.Add, 12, 15, 15)]
    [InlineData(EUpgradeSequenceApplyType.Multiply, 20, 50, 50)]
    [InlineData(EUpgradeSequenceApplyType.Replace, 2, 5, 5)]
    public void EachLevelIsAppliedToTheCharactersOwnValue(EUpgradeSequenceApplyType applyType, float first, float second, float beyond)
    {
        var lesson = new UpgradeSequence("t", EUpgradeSequenceType.Damage) { ApplyType = applyType };
        lesson.Sequence.AddRange([new UpgradeSequenceItem(2, []), new UpgradeSequenceItem(5, [])]);
        var kind = new CharacterData("k") { DamageCharacters = 10, UpgradeSequenceList = [lesson] };
        // Levels 0 to 3. Level 0 leaves the character's value alone, and level 3, past the last
        // step, keeps the value of level 2.
        float[] values = [.. Enumerable.Range(0, 4)
            .Select(level => Upgrades.GetCurrentApplyValue(new UpgradeSequenceDto { Type = lesson.Type, Level = level }, kind))];
        Assert.Equal([10, first, second, beyond], values);
        // Asks whether a step follows the given level. With two steps, level 1 has one ahead and
        // level 2 has none.
        Assert.Equal((true, false), (Upgrades.HasUpgradeSequenceItemByLevel([lesson], lesson.Type, 1),
            Upgrades.HasUpgradeSequenceItemByLevel([lesson], lesson.Type, 2)));
    }

    [Fact]
    public void ALongLessonRunsByTheClockUntilItIsClaimed()
    {
        // The sixth level is the first one that takes time.
        for (int level = 0; level < 5; level++)
            Upgrades.UpgradeCharacter(Hero, Axe);
        Assert.True(Upgrades.HasTimerData(Hero, Axe, out int seconds));
        Assert.Equal(20, seconds);
        // Moves the clock ahead before the start, so that setting it back by a day later puts it
        // before the start of the lesson.
        _game.Get<Clock>().SkipDate(TimeSpan.FromDays(1));
        Upgrades.StartTimer(Hero, Axe);
        Assert.True(Upgrades.HasActiveTimer(Hero, Axe, out double left, out int total, out _));
        // Exactly 20, as no step of the loop has run since the start.
        Assert.Equal(20, left);
        // A clock that is set back doesn't make the lesson longer.
        _game.Get<Clock>().SkipDate(TimeSpan.FromDays(-1));
        // Before its own start the lesson counts as not running. Once the clock is right again it
        // goes on, as the next lines show.
        Assert.False(Upgrades.HasActiveTimer(Hero, Axe, out _, out _, out _));
        _game.Get<Clock>().SkipDate(TimeSpan.FromDays(1));
        _game.Wait(5);
        Assert.True(Upgrades.HasActiveTimer(Hero, Axe, out left, out total, out _));
        // Rounded, because the time left after a wait need not be a whole number.
        Assert.Equal((15, 20), (Math.Round(left), total));
        // Leaves about one second of the 15, so the lesson still runs here and ends during the
        // wait of two seconds.
        Upgrades.SpeedUp(Hero, Axe, 14);
        Assert.True(Upgrades.HasActiveTimer(Hero, Axe, out _, out _, out _));
        _game.Wait(2);
        Assert.False(Upgrades.HasActiveTimer(Hero, Axe, out _, out _, out _));
        // The lesson is over but waits to be claimed.
        Assert.False(Upgrades.HasCompleteTimer(Hero, Axe));
        Upgrades.Claim(Hero, Axe);
        // Complete means claimed: the end of the time alone was not enough.
        Assert.True(Upgrades.HasCompleteTimer(Hero, Axe));
    }

    [Fact]
    public void AMilitiaYardSavesItsUpgrades()
    {
        var yard = _game.Building("BuildingMilitia").Entity.ProductionCharacter.Data;
        Upgrades.UpgradeUnits(yard);
        Upgrades.UpgradeUnits(yard);
        // Resets the yard but not the save, so the 2 below can only come from loading.
        yard.SetUpgradeUnitsLevel(0);
        ((ISetLoadedData)Upgrades).SetLoadedData(_game.Save, useDefaultData: false);
        Assert.Equal(2, yard.UpgradeUnitsLevel);
    }

    [Fact]
    public void TheForgeRaisesASoldiersDamage()
    {
        var soldier = new Cast(_game).AddFriend(2, -14);
        // Taken before any upgrade, as the measure for both checks.
        float damage = soldier.DamageCharacters;
        // Only militia have data for the forge, so a spearman gains nothing.
        soldier.UpgradeDamage(0);
        Assert.Equal(damage, soldier.DamageCharacters);
        // Level 1 also applies to all levels above it.
        soldier.CharacterData.UpgradeData = new(new CharacterUpgradeParameters(new(null, 1), 1.5f), new(new(null, 1), 2));
        // Level 0 multiplies by 1.5 and level 7, which falls back to level 1, by 2. The factors
        // build on each other: 1.5 * 2 = 3.
        soldier.UpgradeDamage(0);
        soldier.UpgradeDamage(7);
        Assert.Equal(damage * 3, soldier.DamageCharacters);
    }

    [Fact]
    public void ALessonCanRequireAPlayerLevel()
    {
        // This entry is fetched once and checked three times, so the test relies on the upgrade
        // raising this same object.
        var damageLevel = Hero.UpgradeSequenceDtoList.First(static level => level.Type == EUpgradeSequenceType.Damage);
        var lessons = Hero.CharacterData.UpgradeSequenceList;
        Assert.False(Upgrades.IsLockedByPlayerLevel(lessons, damageLevel));
        Upgrades.UpgradeCharacter(Hero, EUpgradeSequenceType.Damage);
        // The first level is free to learn, but the step after it asks for more than the player's
        // present level. Player level 2 opens it.
        Assert.True(Upgrades.IsLockedByPlayerLevel(lessons, damageLevel));
        _game.Get<IPlayerService>().Player.SetLevel(2);
        Assert.False(Upgrades.IsLockedByPlayerLevel(lessons, damageLevel));
    }

    [Fact]
    public void CarryingGrainIsOfferedOnlyByABetterSmith()
    {
        // Enough for this lesson alone.
        _game.Set(("RegularCoins", 0), ("Gem", 10));
        var lessons = _game.Get<IUiCharUpgradeViewPresenter>();
        // The gems are already there, so money isn't what is lacking. Only the smith changes
        // before the second check.
        Assert.False(lessons.HasAttention());
        _game.Building("BuildingBlacksmithUnlock").LevelUp(3);
        Assert.True(lessons.HasAttention());
    }

    public void Dispose() => _game.Dispose();
}
