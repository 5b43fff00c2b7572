using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Lets barracks and militia yards train soldiers, each for his price.</summary>
public interface IProductionCharacterExecuteSystem
{
    /// <summary>
    /// Whether the building may train one more soldier now: there is room for him, and he costs nothing or the player can pay for him. Militia yards
    /// train nobody once a battle has begun.
    /// </summary>
    bool Check(SoldierProduction production);

    /// <summary>Whether there is room for one more soldier besides those already ordered, and the player can pay for him.</summary>
    bool CanOrder(SoldierProduction production);

    /// <summary>Returns the number of the building's soldiers, in its formation or in battle.</summary>
    int CountOf(SoldierProduction production);

    /// <summary>Returns the finished part of a soldier's training, from 0 to 1.</summary>
    float GetProgress(SoldierProduction production);

    /// <summary>Replaces the building's soldiers of a former kind with soldiers of the current kind, who cost nothing.</summary>
    void Replace(SoldierProduction production);

    /// <summary>Puts a soldier who came along on the journey into a building's formation; returns null when there is no free place.</summary>
    CharacterView? ProduceFromTransferData(GameEntity entity, string characterId);
}

/// <inheritdoc cref="IProductionCharacterExecuteSystem"/>
public sealed class ProductionCharacterExecuteSystem(
    GameContext context, TrainingRules rules, ICharactersController characters, SquadsController squads, ISceneController scenes, PoolController pool,
    IGameDataController data, SignalBus signals, Clock clock, Lifetime lifetime) : IProductionCharacterExecuteSystem, IInitializeSystem, IUpdateSystem
{
    private readonly Group<GameEntity> _yards = context.GetGroup(GameMatcher.AllOf(GameMatcher.BuildingView, GameMatcher.ProductionCharacter)
        .AndNoneOf(GameMatcher.Destroyed));

    /// <summary>Without the tavern, whose squad is hired and not trained.</summary>
    private readonly Group<GameEntity> _barracks = context.GetGroup(
        GameMatcher.AllOf(GameMatcher.BuildingView, GameMatcher.ProductionAdvancedCharacter).AndNoneOf(GameMatcher.Destroyed, GameMatcher.HireRecruits));

    private bool _hasBegun;

    private LevelVo Save => data.CurrentGameData.LevelVo;
    private Dictionary<string, int> Ordered => Save.SoldiersOrdered ??= [];

    public void Initialize() => signals.GetStream<SignalLevelStart>().Take(1).Subscribe(_ => Begin()).TiedTo(lifetime);

    public void Update()
    {
        if (!_hasBegun)
            return;
        foreach (var entity in _yards)
            Train(entity.ProductionCharacter.Data);
        foreach (var entity in _barracks)
            Train(entity.ProductionAdvancedCharacter.Data);
    }

    public bool Check(SoldierProduction production) => rules.Check(production);

    public bool CanOrder(SoldierProduction production) => Check(production) && CountOf(production) + production.QueueProduction < production.GetMaxUnits;

    public int CountOf(SoldierProduction production) => rules.CountOf(production);

    public float GetProgress(SoldierProduction production)
        => production.IsInProduceProcess ? 1 - production.ProductionTimer / production.productionInterval : 0;

    public void Replace(SoldierProduction production)
    {
        foreach (var former in characters.Players.Where(soldier => soldier.SquadFormation == production.SquadFormation
            && soldier.CharacterDataId != production.Character && production.Trains(soldier.CharacterDataId)).ToArray())
        {
            characters.Remove(former);
            production.Replacements++;
        }
        // Without automatic training only as many soldiers are trained as there were before.
        production.Refill = production.IsAutoProduction ? production.GetMaxUnits : production.Replacements;
    }

    public CharacterView? ProduceFromTransferData(GameEntity entity, string characterId)
        => entity.ProductionAdvancedCharacter.Data.SquadFormation is { } formation && formation.GetFreeIndicator() is { } place
            ? squads.SpawnCharacterInSquadFormation(characterId, place.Transform.Position, spendResources: false, formation)
            : null;

    /// <summary>Lets each formation grow with its building from now on. At home, also fills it with the soldiers that the player has already.</summary>
    private void Begin()
    {
        _hasBegun = true;
        if (!scenes.IsTravelLevel)
            Save.SoldiersOrdered ??= CountEarlierSoldiers();
        foreach (var entity in _yards)
            Follow(entity.ProductionCharacter.Data);
        foreach (var entity in _barracks)
            Follow(entity.ProductionAdvancedCharacter.Data);
    }

    /// <summary>Counts the soldiers of a save from before they were counted. At that time, each yard was full at every start.</summary>
    private Dictionary<string, int> CountEarlierSoldiers()
    {
        var soldiers = new Dictionary<string, int>();
        foreach (var yard in _yards)
            soldiers[yard.ProductionCharacter.Data.Building.Guid] = yard.ProductionCharacter.Data.GetMaxUnits;
        return soldiers;
    }

    private void Follow(SoldierProduction production)
    {
        var building = production.Building;
        building.OnLevelChange.Subscribe(_ => ResizeFormation(production)).TiedTo(building);
        ResizeFormation(production);
        if (scenes.IsTravelLevel)
        {
            // There the militia comes by itself, and those whom the player has paid at home cost nothing more.
            production.Replacements = Save.SoldiersOrdered?.GetValueOrDefault(building.Guid) ?? 0;
            return;
        }
        production.Replacements = production is OcProductionCharacter ? Ordered.GetValueOrDefault(building.Guid) : production.GetMaxUnits;
        while (production.Replacements > 0 && Check(production) && Produce(production, PlaceIn(production)) is not null)
            continue;
        production.Replacements = 0;
        if (production is not OcProductionAdvancedCharacter)
            return;
        building.OnBuild.Subscribe(_ => production.Refill = production.GetMaxUnits).TiedTo(building);
        building.OnLevelUp.Where(static level => level > 1).Subscribe(_ => Replace(production)).TiedTo(building);
    }

    /// <summary>Gives a building's formation a place for each soldier of all the buildings that fill it.</summary>
    private void ResizeFormation(SoldierProduction production)
    {
        if (production.Building.Level == 0 || production.SquadFormation is not { } formation)
            return;
        int places = 0;
        foreach (var yard in _yards)
            places += PlacesFor(yard.ProductionCharacter.Data);
        foreach (var barracks in _barracks)
            places += PlacesFor(barracks.ProductionAdvancedCharacter.Data);
        formation.SetMaxCountIndicators(places);

        int PlacesFor(SoldierProduction other) => other.SquadFormation == formation ? other.GetMaxUnits : 0;
    }

    private void Train(SoldierProduction production)
    {
        production.IsInProduceProcess = (production.IsAutoProduction || production.QueueProduction > 0 || production.Refill > 0) && Check(production);
        // The timer keeps its value, so that an interrupted training goes on where it stopped.
        if (!production.IsInProduceProcess)
            return;
        if (production.Refill > 0)
        {
            production.Refill--;
            TrainOne(production, PlaceIn(production));
            return;
        }
        if (production.ProductionTimer <= 0)
            production.ProductionTimer = production.productionInterval;
        production.ProductionTimer -= clock.Delta;
        if (production.ProductionTimer > 0)
            return;
        production.QueueProduction = Math.Max(0, production.QueueProduction - 1);
        TrainOne(production, production.SpawnPoint ?? production.Object);
    }

    private void TrainOne(SoldierProduction production, SceneObject at)
    {
        var place = at.Transform.Position;
        if (Produce(production, at) is not { } soldier)
            return;
        pool.ShowEffect(production.VfxSpawnCharacter, place);
        if (characters.CheckPlayerMainDistancePosition(place))
            signals.Fire(new SignalPlaySoundFx(soldier.CharacterData.SoundUnitSpawn));
    }

    private CharacterView? Produce(SoldierProduction production, SceneObject at)
    {
        bool isPaid = !production.IsNextFree;
        production.Replacements = Math.Max(0, production.Replacements - 1);
        var soldier = squads.SpawnCharacterInSquadFormation(production.Character!, at.Transform.Position, isPaid, production.SquadFormation!);
        if (soldier is not null && isPaid && production is OcProductionCharacter && !scenes.IsTravelLevel)
            Ordered[production.Building.Guid] = Ordered.GetValueOrDefault(production.Building.Guid) + 1;
        return soldier;
    }

    private static SceneObject PlaceIn(SoldierProduction production) => production.SquadFormation!.GetFreeIndicator() ?? production.SquadFormation.Object;
}
