using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Characters;

/// <summary>The table with the stats of all kinds of characters. They are copied into the <see cref="CharacterData"/> of each kind.</summary>
public sealed class CharactersData(GameConfig config, Log log) : DataContainerBase
{
    [PageName("CharactersData"), RemoteKey("characters_data")]
    public List<CharacterScheme> TableData = [];

    public override void ApplyData()
    {
        foreach (var row in TableData.Where(static row => row.CharacterID.Length > 0))
        {
            if (config.GetCharacterDataById(row.CharacterID) is not { } character)
                log.Error($"[CharactersData] ApplyData error not found characterData for id = {row.CharacterID}");
            else if (!IsValid(row))
                log.Error($"[CharactersData] {row.CharacterID} has an invalid value for its health, speed or attack");
            else
                CopyStats(character, row);
        }
    }

    /// <summary>Rows may come from the remote configuration. A blow that takes no time, a speed of 0 or no health would break the game.</summary>
    private static bool IsValid(CharacterScheme row)
        => row is { AttackSpeed: > 0, MoveSpeed: > 0, MaxHealth: > 0 }
            && float.IsFinite(row.AttackSpeed + row.MoveSpeed + row.MaxHealth + row.AttackDamage + row.AttackDistance);

    private void CopyStats(CharacterData character, CharacterScheme row)
    {
        character.RewardOnDeath = config.DeserializeCurrencyAmount(row.RewOnDeathCur, row.RewOnDeathValue) ?? character.RewardOnDeath;
        character.SquadPower = row.SquadPower;
        character.DamageCharacters = row.AttackDamage;
        character.AttackSpeed = row.AttackSpeed;
        character.AttackDistance = row.AttackDistance;
        character.MaxHealth = row.MaxHealth;
        character.SpeedMove = row.MoveSpeed;
    }
}

/// <summary>Finds the table.</summary>
public static class CharactersDataExtensions
{
    public static CharactersData GetCharactersTableData(this GameConfig config) => config.Table<CharactersData>();
}

/// <summary>The stats of one kind of character.</summary>
[Columns(Needed = [nameof(CharacterID), nameof(AttackSpeed), nameof(MaxHealth), nameof(MoveSpeed)])]
public sealed class CharacterScheme
{
    public string CharacterID = "";
    public string RewOnDeathCur = "";
    public int RewOnDeathValue;
    public int SquadPower;
    public float AttackDamage;

    /// <summary>Seconds per blow.</summary>
    public float AttackSpeed;

    public float AttackDistance;
    public float MaxHealth;

    /// <summary>In metres per second.</summary>
    public float MoveSpeed;
}
