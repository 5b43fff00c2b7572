using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters;

/// <summary>The settings of a level. Each level has one, on its root object.</summary>
public sealed class LevelSceneConfig : InjectedSceneComponent
{
    private ICurrencyController _currencyController = null!;
    private IGameDataController _gameDataController = null!;
    private GameConfig _gameConfig = null!;

    public SceneLoadedDto SceneLoadedData { get; private set; } = new();

    /// <summary>Currencies and amounts for a new save. Only the first level that a save enters gives them.</summary>
    public IReadOnlyList<(string Id, int Amount)> StartingResources { get; init; } = [];

    /// <summary>Whether the level shows how to walk at each start.</summary>
    public bool IsTutorialScene { get; init; }

    public bool ShouldOverrideSpawnPoint { get; init; }
    public OverrideSpawnPointStruct OverrideSpawnPointStruct { get; init; }

    public void Construct(SignalBus signalBus, ICurrencyController currencyController, IGameDataController gameDataController, GameConfig gameConfig)
    {
        (_currencyController, _gameDataController, _gameConfig) = (currencyController, gameDataController, gameConfig);
        signalBus.GetStream<SignalLevelPrepareComplete>().Subscribe(_ => LevelPrepareComplete()).TiedTo(this);
    }

    protected override void OnCreated()
    {
        SceneLoadedData = SceneLoadedDto.Of(Object);
        SceneLoadedData.LevelSceneConfig = this;
    }

    private void LevelPrepareComplete()
    {
        var level = _gameDataController.CurrentGameData.LevelVo;
        if (level.CheckStartCurrencies)
            return;
        level.CheckStartCurrencies = true;
        foreach (var (id, amount) in StartingResources)
        {
            if (_gameConfig.DeserializeCurrencyAmount(id, amount) is { } given)
                _currencyController.AddCurrency(given, playSound: false, skipConverted: false, skipSendAnalytics: true);
        }
    }
}

/// <summary>Another start position for the hero, used once a building has reached a level.</summary>
public readonly record struct OverrideSpawnPointStruct(Transform? SpawnPoint, BuildingView? RequiredBuilding, int RequiredBuildingLevel);
