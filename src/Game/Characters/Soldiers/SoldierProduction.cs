using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Base of the roles with which a building trains soldiers. They stand in its formation.</summary>
public abstract class SoldierProduction : ObjectComponent
{
    /// <summary>The formation that it fills. Militia yards may share one if each of them has kinds of its own.</summary>
    public SquadFormation? SquadFormation { get; init; }

    /// <summary>Seconds of training per soldier.</summary>
    public float productionInterval { get; init; } = 3;

    /// <summary>Where soldiers appear after their time of training; the building itself if left out.</summary>
    public SceneObject? SpawnPoint { get; init; }

    public ITemplate? VfxSpawnCharacter { get; init; }

    /// <summary>Whether it trains without orders until its formation is full.</summary>
    public abstract bool IsAutoProduction { get; }

    /// <summary>The id of the kind that it trains now; null before it is built.</summary>
    public abstract string? Character { get; }

    /// <summary>Maximum number of its soldiers at its current level.</summary>
    public abstract int GetMaxUnits { get; }

    public BuildingView Building => Entity.Building;

    /// <summary>Whether soldiers of a kind belong to it, at any of its levels.</summary>
    public abstract bool Trains(string kind);

    /// <summary>Number of soldiers who are ordered but not trained yet.</summary>
    public int QueueProduction { get; set; }

    /// <summary>Whether a soldier is being trained.</summary>
    public bool IsInProduceProcess { get; set; }

    /// <summary>Seconds until the soldier in training is ready.</summary>
    public float ProductionTimer { get; set; }

    /// <summary>How many of the next soldiers are trained without a delay, such as after a new level.</summary>
    public int Refill { get; set; }

    /// <summary>How many of the next soldiers cost nothing, because they replace others who were paid for.</summary>
    public int Replacements { get; set; }

    /// <summary>Whether the next soldier costs nothing.</summary>
    public bool IsNextFree => Replacements > 0;
}

/// <summary>The militia yard. It trains soldiers by order, and automatically on a journey or from a certain level on.</summary>
public sealed class OcProductionCharacter : SoldierProduction
{
    private bool _isTravelLevel;

    /// <summary>The ids of its kinds of soldiers, from the weakest to the strongest.</summary>
    public IReadOnlyList<string> Characters { get; init; } = [];

    /// <summary>Maximum number of soldiers at each of its levels.</summary>
    public IReadOnlyList<int> MaxUnits { get; init; } = [];

    /// <summary>The level from which on it trains without orders at home too.</summary>
    public int AutoFromLevel { get; init; } = int.MaxValue;

    public override int GetMaxUnits => MaxUnits.AtLevel(Building.Level);
    public override bool IsAutoProduction => _isTravelLevel || Building.Level >= AutoFromLevel;

    public override string? Character => Building.Level > 0 ? Kind : null;

    /// <summary>The id of the kind that it trains, or that it will train once it is built.</summary>
    public string Kind => Characters.AtLevel(UpgradeUnitsLevel + 1)!;

    /// <summary>The id of the next better kind; null when there is none.</summary>
    public string? NextCharacter => UpgradeUnitsLevel + 1 < Characters.Count ? Characters[UpgradeUnitsLevel + 1] : null;

    /// <summary>How many times its soldiers were upgraded to a better kind.</summary>
    public int UpgradeUnitsLevel { get; private set; }

    public void Construct(ISceneController scenes) => _isTravelLevel = scenes.IsTravelLevel;

    public override bool Trains(string kind) => Characters.Contains(kind);

    public void UpgradeUnits() => UpgradeUnitsLevel++;

    public void SetUpgradeUnitsLevel(int level) => UpgradeUnitsLevel = level;

    protected override void Init()
    {
        base.Init();
        Entity.AddProductionCharacter(this);
    }
}

[Game(23)]
public sealed class ProductionCharacterComponent : DataComponent<OcProductionCharacter>;

/// <summary>Keeps a whole squad, which grows or improves with each level.</summary>
public sealed class OcProductionAdvancedCharacter(params IReadOnlyList<ProductionAdvanceCharacterData> levels) : SoldierProduction
{
    private readonly HashSet<string> _kinds = [.. levels.Select(static squad => squad.Character)];

    public override bool IsAutoProduction => true;

    /// <summary>The squad of the current level; null before the building is built.</summary>
    public ProductionAdvanceCharacterData? GetCurrentProductionAdvancedCharacterData => GetSquad(Building.Level);

    public override string? Character => GetCurrentProductionAdvancedCharacterData?.Character;
    public override int GetMaxUnits => GetCurrentProductionAdvancedCharacterData?.MaxUnits ?? 0;

    /// <summary>Whether the next level has another kind of soldier.</summary>
    public bool IsNextLevelBetter => levels.AtLevel(Building.Level + 1)?.Character != Character;

    public override bool Trains(string kind) => _kinds.Contains(kind);

    /// <summary>Returns the squad of a level, or null for level 0.</summary>
    public ProductionAdvanceCharacterData? GetSquad(int level) => levels.AtLevel(level);

    protected override void Init()
    {
        base.Init();
        Entity.AddProductionAdvancedCharacter(this);
    }
}

/// <summary>The squad of one level.</summary>
/// <param name="Character">The id of its kind of soldier.</param>
/// <param name="StarsCount">The rank of that kind, which the building's window shows as stars.</param>
public sealed record ProductionAdvanceCharacterData(string Character, int MaxUnits, int StarsCount = 1);

[Game(22)]
public sealed class ProductionAdvancedCharacterComponent : DataComponent<OcProductionAdvancedCharacter>;
