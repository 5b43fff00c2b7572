using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle;
using Keepshore.Game.Shell.Signals;
using R3;

namespace Keepshore.Game.Characters;

/// <remarks>As a target it loses health at once, but dies in a later step, so that nobody vanishes while others still count.</remarks>
public sealed partial class CharacterView : ITargetDamage
{
    private readonly Subject<DamageData> _onDamage = new();

    public float AttackDistanceOffset { get; init; } = .25f;

    public ReactiveProperty<float> Health { get; } = new();

    /// <summary>Every hit.</summary>
    public Observable<DamageData> OnDamage => _onDamage;

    public SceneObject TargetGo => Object;

    public float MaxHealth => Blackboard.MaxHealth.Value;

    public bool IsDeath => Blackboard.IsDeath.Value;

    public Vector3 GetTargetPoint() => Transform.Position + new Vector3(0, IsMainPlayer ? 1.5f : 1, 0);

    public void ApplyDamage(DamageData data, bool isBaseTarget)
    {
        if (data.Damaging is CharacterView character)
            Blackboard.Damaging.Value = character;
        _onDamage.OnNext(data);
        Services.Signals.Fire(new SignalPlaySoundFx(CharacterData.SoundDamageUnit));
        SetHealth(Health.Value - data.Damage);
    }

    public void SetHealth(float value)
    {
        if (value < Blackboard.CurrentHealth.Value)
            Blackboard.CurrentHealth.Value = value;
        Health.Value = value;
    }

    private float GetMaxHealthCharactersValue()
        => CharacterData.MaxHealth * (IsEnemy ? Services.Config.GetIslandsTableData().GetEnemyHpMultiplier(Services.Scenes.CurrentLevelIndex) : 1);
}
