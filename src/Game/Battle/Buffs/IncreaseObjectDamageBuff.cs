using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Battle.Buffs;

/// <summary>What one kind of buff does while it is at work.</summary>
public interface IBuff
{
    EBuffType Type { get; }

    /// <summary>Seconds for which a new one lasts.</summary>
    float Duration { get; }

    void OnInit();

    /// <summary>Takes back exactly what it gave.</summary>
    void OnComplete();
}

/// <summary>The hero's tools take more of trees, rocks and all that he gathers.</summary>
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
    /// <summary>In seconds.</summary>
    public float duration;

    /// <summary>The part by which the damage grows: .5 is half as much again.</summary>
    public float damagePercent;

    /// <summary>As the player reads it.</summary>
    public string Growth => $"+{damagePercent * 100:0}%";
}
