using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Characters;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using R3;

namespace Keepshore.Game.Battle.Targets;

/// <summary>Makes a building one that can be attacked.</summary>
public sealed class OcBuildingTarget : Role<OcBuildingTarget, BuildingTargetComponent>, ITargetDamage
{
    private readonly Subject<DamageData> _onDamage = new();

    /// <summary>It stands whatever happens, and nobody chooses it.</summary>
    public bool IsNonDestructable { get; init; }

    public float MaxHealth { get; init; } = 50;

    public bool IsHighPriorityTarget { get; init; }

    /// <summary>From its middle to its walls, for those who strike it.</summary>
    public float AttackDistanceOffset { get; init; } = 2;

    /// <summary>Every hit.</summary>
    public Observable<DamageData> OnDamage => _onDamage;

    public SceneObject TargetGo => Object;

    public bool IsTowerCharacter => false;

    public Vector3 GetTargetPoint() => Transform.Position + Vector3.UnitY;

    public void ApplyDamage(DamageData data, bool isBaseTarget) => _onDamage.OnNext(data);
}

[Game(7)]
public sealed class BuildingTargetComponent : DataComponent<OcBuildingTarget>;
