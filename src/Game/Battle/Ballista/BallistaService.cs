using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>Provides the level of the ballista, which gains experience each time the hero has used it, until it has the highest level.</summary>
public interface IBallistaService
{
    int BallistaLevel { get; }

    /// <summary>Values of the current level.</summary>
    BallistaScheme Current { get; }

    /// <summary>Emits each new level in turn.</summary>
    Observable<int> OnLevelUp { get; }

    /// <summary>
    /// Returns the current level, or a higher one if the experience is enough for the next. The higher one may be too high, so the
    /// level is raised one at a time.
    /// </summary>
    /// <param name="nextLevelBound">Experience from that level to the next. At the last level, it is the experience from the one before.</param>
    int GetLevelByXp(out int nextLevelBound);

    /// <summary>Returns the experience gained since the last level-up.</summary>
    long GetDifferenceXp();

    /// <summary>Adds the experience of one use, unless the highest level is reached, and shows the progress.</summary>
    void Reward(UiXpGainView view);

    /// <summary>Resets level and experience. For testers.</summary>
    void Reset();
}

/// <inheritdoc cref="IBallistaService"/>
/// <remarks>The purse holds the experience, the save holds the level.</remarks>
public sealed class BallistaService(
    SignalBus signals, GameConfig config, IGameDataController save, ICurrencyController purse, ILocalizationProvider words, Lifetime lifetime)
    : IBallistaService, IInitializable, ISetLoadedData
{
    private readonly Subject<int> _onLevelUp = new();
    private readonly CurrencyData _experience = purse.CurrencyData.Values.First(static currency => currency.isBallistaXp);

    public int BallistaLevel { get; private set; } = 1;
    public BallistaScheme Current => config.GetBallistaData().GetDataByLevel(BallistaLevel);
    public Observable<int> OnLevelUp => _onLevelUp;
    private List<BallistaScheme> Levels => config.GetBallistaData().BallistaTableData;

    public void Initialize() => purse.OnCurrencyChange.Where(id => id == _experience.Id).Subscribe(_ => RaiseLevel()).TiedTo(lifetime);

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        BallistaLevel = Math.Max(1, data.BallistaLevel);
        RaiseLevel();
    }

    public int GetLevelByXp(out int nextLevelBound)
    {
        long gained = GetDifferenceXp();
        for (int level = BallistaLevel; level < Levels.Count; level++)
        {
            nextLevelBound = Levels[level].BallistaReqXP;
            if (nextLevelBound > gained)
                return level;
        }
        nextLevelBound = Levels[^1].BallistaReqXP;
        return Levels.Count;
    }

    public long GetDifferenceXp() => purse.GetAmount(_experience.Id) - Levels.Take(BallistaLevel).Sum(static level => (long)level.BallistaReqXP);

    public void Reward(UiXpGainView view)
    {
        int level = GetLevelByXp(out int bound);
        bool isLast = level >= config.ballistaMaxLevel;
        int gained = isLast ? 0 : Current.BallistaXPAdd;
        view.Show(level, GetDifferenceXp(), gained, bound, isLast, words.Get($"currency_caption_{_experience.Id}"));
        if (!isLast)
            purse.AddCurrency(new CurrencyAmount(_experience, gained));
    }

    public void Reset()
    {
        save.CurrentGameData.BallistaLevel = BallistaLevel = 1;
        purse.SetCurrency(new CurrencyAmount(_experience, 0));
    }

    private void RaiseLevel()
    {
        while (BallistaLevel < GetLevelByXp(out _))
        {
            save.CurrentGameData.BallistaLevel = ++BallistaLevel;
            signals.Fire(new SignalSaveGame());
            _onLevelUp.OnNext(BallistaLevel);
        }
    }
}
