/*
 * Keeps the settings of one level and the collected data of its objects. OnCreated gathers that
 * data from the object it stands on, and Construct stores the services and waits for
 * SignalLevelPrepareComplete. When that signal comes, the starting resources are paid out if the
 * save does not yet mark them as given.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data;
using Keepshore.Game.Economy;
using Keepshore.Game.Shell.Signals;
using R3;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>What a level tells about itself. Each has one, on the object at its top.</summary>
public sealed class LevelSceneConfig : InjectedSceneComponent
{
    private ICurrencyController _currencyController = null!;
    private IGameDataController _gameDataController = null!;

    /// <summary>
    /// An empty object until OnCreated has run; LevelObjects.Find returns what stands here.
    /// </summary>
    public SceneLoadedDto SceneLoadedData { get; private set; } = new();

    /// <summary>Given once in the life of a save.</summary>
    public IReadOnlyList<CurrencyAmount> StartingResources { get; init; } = [];

    public bool IsTutorialScene { get; init; }

    public bool ShouldOverrideSpawnPoint { get; init; }

    public OverrideSpawnPointStruct OverrideSpawnPointStruct { get; init; }

    public void Construct(SignalBus signalBus, ICurrencyController currencyController, IGameDataController gameDataController)
    {
        (_currencyController, _gameDataController) = (currencyController, gameDataController);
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
        // The mark lies in the saved level and is set before paying, so a repeated signal adds
        // nothing, even when StartingResources is empty.
        if (level.CheckStartCurrencies)
            return;
        level.CheckStartCurrencies = true;
        foreach (var amount in StartingResources)
            _currencyController.AddCurrency(amount, playSound: false, skipConverted: false, skipSendAnalytics: true);
    }
}
