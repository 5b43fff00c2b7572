using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Battle.Buffs;

/// <summary>The behaviour of one type of buff.</summary>
public interface IBuff
{
    EBuffType Type { get; }

    /// <summary>Duration of a new buff, in seconds.</summary>
    float Duration { get; }

    void OnInit();

    /// <summary>Reverts what <see cref="OnInit"/> has changed.</summary>
    void OnComplete();
}

/// <summary>Increases the damage of the hero's tools to trees, rocks and other resources.</summary>
public sealed class IncreaseObjectDamageBuff(AttributeContext attributes, GameConfig config) : IBuff
{
    public EBuffType Type => EBuffType.IncreaseObjectDamage;
    public float Duration => Variables.duration;
    private IncreaseObjectDamageVariable Variables => config.GetConfigBuffsData().Get(Type)!.GetVariables<IncreaseObjectDamageVariable>();

    public void OnInit() => attributes.PlayerEntity!.IncMul(EAttributeType.ObjectDamage, Variables.damagePercent);

    public void OnComplete() => attributes.PlayerEntity!.SubMul(EAttributeType.ObjectDamage, Variables.damagePercent);
}

public sealed class IncreaseObjectDamageVariable
{
    /// <summary>Duration in seconds.</summary>
    public float duration;

    /// <summary>Share by which the damage grows: .5 means half as much again.</summary>
    public float damagePercent;

    /// <summary>The growth as the player reads it.</summary>
    public string Growth => $"+{damagePercent * 100:0}%";
}
