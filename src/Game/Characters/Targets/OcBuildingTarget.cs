using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters.Targets;

/// <summary>Makes a building attackable. Characters placed below it in the object tree defend it.</summary>
public sealed class OcBuildingTarget : Role<OcBuildingTarget, BuildingTargetComponent>, ITargetDamage
{
    /// <summary>The usual <see cref="DamageAnimationTrigger"/>.</summary>
    public const string Hit = "damage";

    private readonly Subject<DamageData> _onDamage = new();

    /// <summary>Whether nobody attacks the building. It can only fall together with others.</summary>
    public bool IsNonDestructable { get; init; }

    public float MaxHealth { get; set; } = 50;

    /// <summary>The maximum health from the second round through the islands on; 0 if it stays the same.</summary>
    public float LaterHealth { get; set; }

    public bool IsHighPriorityTarget { get; init; }

    /// <summary>Distance from the centre to the walls, in metres. The reach of attackers counts from there.</summary>
    public float AttackDistanceOffset { get; init; } = 2;

    /// <summary>Trigger of the building's animator for each hit that does not destroy it.</summary>
    public string DamageAnimationTrigger { get; init; } = Hit;

    /// <summary>What the destroyed building drops. Experience goes to the purse directly.</summary>
    public IReadOnlyList<CurrencyAmount> AddCurrencyOnDestroy { get; set; } = [];

    /// <summary>Whether the hero collects the dropped pieces on his back.</summary>
    public bool ShouldUseStack { get; init; }

    /// <summary>Buildings that fall with this one. Two buildings may name each other.</summary>
    public IReadOnlyList<OcBuildingTarget> BuildingsDestroyed { get; set; } = [];

    /// <summary>Buildings that are unlocked and gain a level when this one falls.</summary>
    public IReadOnlyList<BuildingView> LevelUpBuildings { get; set; } = [];

    /// <summary>The effect of the collapse.</summary>
    public Template<SceneObject>? DestroyedPrefab { get; init; }

    /// <summary>The remains, which stay.</summary>
    public Template<SceneObject>? NonDestroyedPrefab { get; set; }

    /// <summary>Emits each hit.</summary>
    public Observable<DamageData> OnDamage => _onDamage;

    public IReadOnlyList<CharacterView> CharactersTower { get; private set; } = [];
    public float CurrentHealth { get; private set; }

    /// <summary>Whether no health is left. Already true while <see cref="OnDamage"/> reports the last hit.</summary>
    public bool HasFallen => CurrentHealth <= 0;

    public SceneObject TargetGo => Object;
    public bool IsTowerCharacter => false;

    public void Construct(GameConfig config, ISceneController scenes)
    {
        if (LaterHealth > 0 && scenes.CurrentLevelIndex >= config.GetIslandsTableData().RoundLength)
            CurrentHealth = MaxHealth = LaterHealth;
    }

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
