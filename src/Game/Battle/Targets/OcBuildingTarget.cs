using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Economy.Currencies;
using R3;

namespace Keepshore.Game.Battle.Targets;

/// <summary>Makes a building one that can be attacked. Characters that were placed below it defend it.</summary>
public sealed class OcBuildingTarget : Role<OcBuildingTarget, BuildingTargetComponent>, ITargetDamage
{
    private readonly Subject<DamageData> _onDamage = new();

    /// <summary>Nobody chooses it, so it falls with others or not at all.</summary>
    public bool IsNonDestructable { get; init; }

    /// <summary>Nobody chooses it yet, because others have to fall before it.</summary>
    public bool IsGuarded { get; set; }

    public float MaxHealth { get; init; } = 50;

    public bool IsHighPriorityTarget { get; init; }

    /// <summary>From its middle to its walls, for those who strike it.</summary>
    public float AttackDistanceOffset { get; init; } = 2;

    /// <summary>Told to its animator when a hit leaves it standing.</summary>
    public string DamageAnimationTrigger { get; init; } = "damage";

    /// <summary>What lies on the ground when it has fallen. Experience goes to the purse at once.</summary>
    public IReadOnlyList<CurrencyAmount> AddCurrencyOnDestroy { get; init; } = [];

    /// <summary>The hero carries on his back what it drops.</summary>
    public bool ShouldUseStack { get; init; }

    /// <summary>They fall with it. Two may name each other.</summary>
    public IReadOnlyList<OcBuildingTarget> BuildingsDestroyed { get; set; } = [];

    /// <summary>They gain a level when it falls.</summary>
    public IReadOnlyList<BuildingView> LevelUpBuildings { get; init; } = [];

    /// <summary>Its fall, as an effect in its place.</summary>
    public Template<SceneObject>? DestroyedPrefab { get; init; }

    /// <summary>What is left of it for good.</summary>
    public Template<SceneObject>? NonDestroyedPrefab { get; init; }

    /// <summary>Every hit.</summary>
    public Observable<DamageData> OnDamage => _onDamage;

    public IReadOnlyList<CharacterView> CharactersTower { get; private set; } = [];

    public float CurrentHealth { get; private set; }

    /// <summary>True from the last blow on, before anybody hears of it.</summary>
    public bool HasFallen => CurrentHealth <= 0;

    public SceneObject TargetGo => Object;

    public bool IsTowerCharacter => false;

    public Vector3 GetTargetPoint() => Transform.Position + Vector3.UnitY;

    public void ApplyDamage(DamageData data, bool isBaseTarget)
    {
        if (HasFallen)
            return;
        CurrentHealth -= data.Damage;
        _onDamage.OnNext(data);
    }

    protected override void OnCreated()
    {
        CurrentHealth = MaxHealth;
        CharactersTower = Object.FindAll<CharacterView>(alsoInactive: true);
        foreach (var defender in CharactersTower)
            defender.SetOcBuildingTarget(this);
    }
}

[Game(7)]
public sealed class BuildingTargetComponent : DataComponent<OcBuildingTarget>;
