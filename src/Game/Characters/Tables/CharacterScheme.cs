namespace Keepshore.Game.Characters.Tables;

/// <summary>The tuned numbers of one kind of character.</summary>
public sealed class CharacterScheme
{
    public string CharacterID = "";
    public string RewOnDeathCur = "";
    public int RewOnDeathValue;
    public int SquadPower;
    public float AttackDamage;
    public float AttackSpeed;
    public float AttackDistance;
    public float MaxHealth;
    public float MoveSpeed;
}
