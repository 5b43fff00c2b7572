/*
 * Tests the character records of the shipped config: how a downloaded table changes them, and how
 * their base values become text. ReplaceTable works on records that were fetched beforehand, so
 * the tests keep a reference and read the new values from the same object.
 */
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Tests.Data.Config;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class CharactersDataTests
{
    private readonly ShippedConfig _shipped = new();

    [Fact]
    public void ADownloadedTableChangesOnlyTheKindsInItsValidRows()
    {
        var spear = _shipped.Config.GetCharacterDataById("SoldierSpear")!;
        var raider = _shipped.Config.GetCharacterDataById("RaiderClub")!;
        var (reward, health) = (spear.RewardOnDeath, raider.MaxHealth);
        // Two rows for the spearman are valid, and the later one wins. The raider's rows fail on
        // an attack speed of 0 and on a health that is no number, so his health stays. An unknown
        // id is logged and does not stop the rows after it.
        _shipped.Config.ReplaceTable("characters_data", """
            [{"CharacterID": "SoldierSpear", "RewOnDeathValue": 50, "AttackSpeed": 1, "MaxHealth": 10, "MoveSpeed": 1},
             {"CharacterID": ""},
             {"CharacterID": "Nobody"},
             {"CharacterID": "RaiderClub", "AttackSpeed": 0, "MaxHealth": 1, "MoveSpeed": 1},
             {"CharacterID": "RaiderClub", "AttackSpeed": 1, "MaxHealth": "NaN", "MoveSpeed": 1},
             {"CharacterID": "SoldierSpear", "AttackSpeed": 2, "MaxHealth": 20, "MoveSpeed": 3, "AttackDamage": 4, "AttackDistance": 5, "SquadPower": 6}]
            """);
        Assert.Equal((2, 20, 3, 4, 5, 6),
            (spear.AttackSpeed, spear.MaxHealth, spear.SpeedMove, spear.DamageCharacters, spear.AttackDistance, spear.SquadPower));
        // A reward without a currency is ignored.
        Assert.Same(reward, spear.RewardOnDeath);
        Assert.Equal(health, raider.MaxHealth);
        Assert.Contains("[CharactersData] ApplyData error not found characterData for id = Nobody", _shipped.Messages);
    }

    /// <summary>
    /// Rounding 9.96 gives 10.0, and the format drops the zero. 4.25 lies halfway and is rounded up
    /// to 4.3.
    /// </summary>
    [Theory]
    [InlineData(EUpgradeSequenceType.Speed, 9.96f, "#.#", "10")]
    [InlineData(EUpgradeSequenceType.Speed, 4.25f, "#.#", "4.3")]
    // No character has a base value for this stat.
    [InlineData(EUpgradeSequenceType.SpeedWeapon, 4.25f, "#", "")]
    public void BaseValuesAreFormattedWithAtMostOneDecimal(EUpgradeSequenceType type, float speed, string format, string text)
    {
        var hero = _shipped.Config.GetCharacterDataById("Keeper")!;
        hero.SpeedMove = speed;
        hero.GetValue(type, out string foundFormat);
        Assert.Equal((format, text), (foundFormat, hero.GetValueFormat(type)));
    }
}
