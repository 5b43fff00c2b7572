using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Base of the roles with which a building trains soldiers. They stand in its formation.</summary>
public abstract class SoldierProduction : ObjectComponent
{
    public SquadFormation? SquadFormation { get; init; }

    /// <summary>Seconds for one soldier.</summary>
    public float productionInterval { get; init; } = 3;

    /// <summary>Where new soldiers come out; the building itself if left out.</summary>
    public SceneObject? SpawnPoint { get; init; }

    public ITemplate? VfxSpawnCharacter { get; init; }

    /// <summary>Trains without being asked, until all are there.</summary>
    public abstract bool IsAutoProduction { get; }

    /// <summary>The id of the kind that it trains now; none before it is built.</summary>
    public abstract string? Character { get; }

    /// <summary>How many belong to it at its level.</summary>
    public abstract int GetMaxUnits { get; }

    public BuildingView Building => Entity.BuildingView.BuildingView;

    /// <summary>How many were ordered.</summary>
    public int QueueProduction { get; set; }

    /// <summary>One is being trained.</summary>
    public bool IsInProduceProcess { get; set; }

    /// <summary>Seconds left for him.</summary>
    public float ProductionTimer { get; set; }

    /// <summary>How many come one after the other without a pause, as after a new level.</summary>
    public int Refill { get; set; }

    /// <summary>How many take the place of somebody who was paid for already.</summary>
    public int Replacements { get; set; }
}

/// <summary>Trains soldiers by order, and on islands by itself.</summary>
public sealed class OcProductionCharacter : SoldierProduction
{
    private bool _isTravelLevel;

    /// <summary>The kinds, each better than the one before.</summary>
    public IReadOnlyList<string> Characters { get; init; } = [];

    /// <summary>How many soldiers belong to it at each of its levels.</summary>
    public IReadOnlyList<int> MaxUnits { get; init; } = [];

    public override int GetMaxUnits => MaxUnits.AtLevel(Building.Level);

    public override bool IsAutoProduction => _isTravelLevel;

    public override string? Character => Building.Level > 0 ? Characters.AtLevel(UpgradeUnitsLevel + 1) : null;

    /// <summary>The id of the next better kind, if there is one.</summary>
    public string? NextCharacter => UpgradeUnitsLevel + 1 < Characters.Count ? Characters[UpgradeUnitsLevel + 1] : null;

    /// <summary>How often its soldiers became better ones.</summary>
    public int UpgradeUnitsLevel { get; private set; }

    public void Construct(ISceneController scenes) => _isTravelLevel = scenes.IsTravelLevel;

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

/// <summary>Keeps a whole squad, a larger or better one at each level.</summary>
public sealed class OcProductionAdvancedCharacter(params IReadOnlyList<ProductionAdvanceCharacterData> levels) : SoldierProduction
{
    public override bool IsAutoProduction => true;

    /// <summary>None before it is built.</summary>
    public ProductionAdvanceCharacterData? GetCurrentProductionAdvancedCharacterData => GetSquad(Building.Level);

    public override string? Character => GetCurrentProductionAdvancedCharacterData?.Character;

    public override int GetMaxUnits => GetCurrentProductionAdvancedCharacterData?.MaxUnits ?? 0;

    /// <summary>The next level has another kind of soldier.</summary>
    public bool IsNextLevelBetter => levels.AtLevel(Building.Level + 1)?.Character != Character;

    public int StarsCount => GetCurrentProductionAdvancedCharacterData?.StarsCount ?? 0;

    /// <summary>The squad of a level; none before the first.</summary>
    public ProductionAdvanceCharacterData? GetSquad(int level) => levels.AtLevel(level);

    protected override void Init()
    {
        base.Init();
        Entity.AddProductionAdvancedCharacter(this);
    }
}

/// <summary>The squad of one level.</summary>
/// <param name="Character">The id of its kind.</param>
public sealed record ProductionAdvanceCharacterData(string Character, int MaxUnits, int StarsCount = 1);

[Game(22)]
public sealed class ProductionAdvancedCharacterComponent : DataComponent<OcProductionAdvancedCharacter>;
