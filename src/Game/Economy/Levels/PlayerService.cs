using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Economy.Levels;

/// <summary>Raises the player's level with his experience.</summary>
public interface IPlayerService
{
    IPlayer Player { get; }

    Observable<OnXpUpdateData> OnXpUpdate { get; }

    /// <summary>Fires for each new level, one after the other.</summary>
    Observable<int> OnLevelUp { get; }

    /// <summary>Returns the level that the experience is enough for, but at least the current one.</summary>
    /// <param name="nextLevelBound">Experience from that level to the next. At the last level, it is the experience from the previous level to this
    /// one.</param>
    int GetLevelByXp(out int nextLevelBound);

    /// <summary>Returns the experience gained since the current level began.</summary>
    int GetDifferenceXp();
}

/// <inheritdoc cref="IPlayerService"/>
public sealed class PlayerService(
    SignalBus signals, GameConfig gameConfig, IGameDataController save, ICurrencyController currencyController, Lifetime lifetime)
    : IPlayerService, IInitializable, ISetLoadedData
{
    private readonly Subject<int> _onLevelUp = new();
    private readonly Subject<OnXpUpdateData> _onXpUpdate = new();

    public IPlayer Player { get; } = new Player();
    public Observable<OnXpUpdateData> OnXpUpdate => _onXpUpdate;
    public Observable<int> OnLevelUp => _onLevelUp;
    private LevelsConfig Levels => gameConfig.GetLevelsConfigData();

    public void Initialize() => currencyController.OnCurrencyChange.Where(IsXp).Subscribe(UpdateExperience).TiedTo(lifetime);

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        Player.SetLevel(Math.Max(1, data.PlayerLevel));
        foreach (string id in gameConfig.CurrencyData.Keys.Where(IsXp))
        {
            Player.SetXp(AmountOf(id));
            GetLevelByXp(out int bound);
            _onXpUpdate.OnNext(new OnXpUpdateData(GetDifferenceXp(), bound));
        }
    }

    public int GetLevelByXp(out int nextLevelBound)
    {
        int level = Player.Level.CurrentValue;
        while (!Levels.IsLastLevel(level) && Player.Xp.CurrentValue >= Levels.GetTotalExperienceForLevel(level + 1))
            level++;
        nextLevelBound = Levels.GetExperienceForLevel(level + 1);
        return level;
    }

    public int GetDifferenceXp() => Player.Xp.CurrentValue - Levels.GetTotalExperienceForLevel(Player.Level.CurrentValue);

    private bool IsXp(string id) => gameConfig.GetCurrencyData(id) is { isXp: true };

    private int AmountOf(string id) => (int)Math.Min(currencyController.GetAmount(id), int.MaxValue);

    private void UpdateExperience(string id)
    {
        Player.SetXp(AmountOf(id));
        int reached = GetLevelByXp(out int bound);
        while (Player.Level.CurrentValue < reached)
        {
            Player.SetLevel(Player.Level.CurrentValue + 1);
            save.CurrentGameData.PlayerLevel = Player.Level.CurrentValue;
            signals.Fire(new SignalSaveGame());
            _onLevelUp.OnNext(Player.Level.CurrentValue);
        }
        _onXpUpdate.OnNext(new OnXpUpdateData(GetDifferenceXp(), bound));
    }
}

/// <param name="DifferenceXp">Experience gained since the current level began.</param>
/// <param name="NextLevelXpBound">Experience from the current level to the next.</param>
public readonly record struct OnXpUpdateData(int DifferenceXp, int NextLevelXpBound);
