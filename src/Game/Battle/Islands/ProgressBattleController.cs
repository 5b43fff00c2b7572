using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Measures the progress of the battle for an island, and counts what the player gathers there.</summary>
public interface IProgressBattleController
{
    /// <summary>Emits the number of stars whenever it rises.</summary>
    Observable<int> OnUpdateStarsCount { get; }

    /// <summary>Returns the share of the enemies' total health that belonged to fallen characters and buildings, in percent; 100 after a victory.</summary>
    double GetCurrentProgress();

    int GetCurrentStarsCount();

    /// <summary>Returns the income on the island by currency id, up to the call of <see cref="StopCollectResource"/>.</summary>
    IReadOnlyDictionary<string, long> GetCollectedResources();

    /// <summary>Stops counting income as gathered.</summary>
    void StopCollectResource();
}

/// <inheritdoc cref="IProgressBattleController"/>
public sealed class ProgressBattleController(
    SignalBus signals, GameConfig config, ISceneController scenes, IBattleController battle, ITargetBuildingProvider targets, IBuildingsProvider buildings,
    ICharactersController characters, ICurrencyController purse, Lifetime lifetime) : IProgressBattleController, IInitializable
{
    /// <summary>Tolerance in percent, since the sum of many small parts is not exact.</summary>
    private const double Tolerance = 1e-4;

    /// <summary>Progress in percent needed for each star.</summary>
    private static readonly double[] StarsLimit = [25, 50, 100];

    private readonly Subject<int> _onUpdateStarsCount = new();
    private readonly Dictionary<string, long> _collectedResources = [];

    /// <summary>Enemies whose death has been counted. One that was revived and falls again counts once.</summary>
    private readonly HashSet<CharacterView> _fallen = [];
    private double _startEnemyHealth;
    private double _currentEnemyHealth;
    private int _starsCount;
    private bool _isCollecting;

    public Observable<int> OnUpdateStarsCount => _onUpdateStarsCount;

    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            return;
        signals.GetStream<SignalLevelStart>().Subscribe(_ => Begin()).TiedTo(lifetime);
        signals.GetStream<SignalCharacterDeath>().Where(static death => death.CharacterView.IsEnemy)
            .Subscribe(death => CountFallen(death.CharacterView)).TiedTo(lifetime);
        signals.GetStream<SignalBuildingDestroyInProcess>().Subscribe(signal => CountFallen(buildings.GetBuildingViewByGuid(signal.Guid))).TiedTo(lifetime);
        signals.GetVictories().Subscribe(_ => UpdateStars()).TiedTo(lifetime);
        purse.OnCurrencyAdd.Where(_ => _isCollecting).Subscribe(Collect).TiedTo(lifetime);
    }

    public double GetCurrentProgress()
        => battle.IsBattleWinInTravel ? 100 : _startEnemyHealth > 0 ? 100 * (1 - _currentEnemyHealth / _startEnemyHealth) : 0;

    public int GetCurrentStarsCount() => Math.Max(_starsCount, StarsLimit.Count(limit => GetCurrentProgress() >= limit - Tolerance));

    public IReadOnlyDictionary<string, long> GetCollectedResources() => _collectedResources;

    public void StopCollectResource() => _isCollecting = false;

    private void Begin()
    {
        _isCollecting = true;
        _startEnemyHealth = targets.GetEnemyTarget(isEnemy: true)
            .Sum(static target => (double)target.MaxHealth) + characters.Enemies.Sum(static enemy => (double)enemy.MaxHealth);
        _currentEnemyHealth = _startEnemyHealth;
    }

    private void CountFallen(CharacterView enemy)
    {
        if (_fallen.Add(enemy))
            Subtract(enemy.MaxHealth);
    }

    private void CountFallen(BuildingView? building)
    {
        if (building is { IsEnemy: true, Entity: { HasBuildingTarget: true, BuildingTarget.Data: { IsNonDestructable: false } target } })
            Subtract(target.MaxHealth);
    }

    private void Subtract(float health)
    {
        _currentEnemyHealth -= health;
        UpdateStars();
    }

    private void UpdateStars()
    {
        int stars = GetCurrentStarsCount();
        if (stars <= _starsCount)
            return;
        _starsCount = stars;
        _onUpdateStarsCount.OnNext(stars);
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundStarApply));
    }

    private void Collect(CurrencyAmount amount)
        => _collectedResources[amount.Id] = CurrencyAmount.Sum(_collectedResources.GetValueOrDefault(amount.Id), amount.Amount);
}
