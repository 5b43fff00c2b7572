using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Missions;

/// <summary>
/// One goal for the player. A new object is created for each use. It tracks the game from <see cref="Init"/> on and ends once:
/// completed, skipped or with an error. Its subscriptions and its arrow end with it.
/// </summary>
public abstract partial class Mission : IDisposable
{
    private readonly Subject<IReadOnlyList<CurrencyAmount>> _onShowResources = new();
    private readonly Subject<Unit> _onHideResources = new();
    private readonly Subject<string> _onCompleteWithError = new();
    private readonly Subject<Mission> _onCompleteWithSkipped = new();
    private readonly Subject<Mission> _onComplete = new();
    private readonly Subject<Mission> _onUpdateProgress = new();
    private readonly Subject<TimerStartData> _onTimerStart = new();
    private bool _hasEnded;

    /// <summary>Emits the amounts that are still to be paid.</summary>
    public Observable<IReadOnlyList<CurrencyAmount>> OnShowResources => _onShowResources;

    public Observable<Unit> OnHideResources => _onHideResources;
    public Observable<string> OnCompleteWithError => _onCompleteWithError;
    public Observable<Mission> OnCompleteWithSkipped => _onCompleteWithSkipped;
    public Observable<Mission> OnComplete => _onComplete;
    public Observable<Mission> OnUpdateProgress => _onUpdateProgress;

    /// <summary>Emits when the player only has to wait.</summary>
    public Observable<TimerStartData> OnTimerStart => _onTimerStart;

    public MissionData MissionData { get; private set; } = new();

    /// <summary>The mission that waits for this one; null for a regular mission.</summary>
    public Mission? Original { get; private set; }

    /// <summary>Analytics parameters of <see cref="Original"/>.</summary>
    public string? OriginalMissionParams => Original?.MissionData.GetAnalyticsParams();

    /// <summary>Whether it replaces a mission that has to wait for it.</summary>
    public bool IsMockMission => Original is not null;

    /// <summary>Whether the mission was completed, and not skipped or ended by an error.</summary>
    public bool IsCompleted { get; private set; }

    public bool HasError { get; private set; }
    public bool IsDispose => Disposable.IsOver;

    /// <summary>Whether the player has taken the reward of a daily goal.</summary>
    public bool IsClaimed { get; set; }

    /// <summary>Lifetime of the mission. Owners tie their subscriptions to it as well.</summary>
    public Lifetime Disposable { get; } = new();

    protected ICurrencyController Purse { get; private set; } = null!;
    protected ILocalizationProvider Words { get; private set; } = null!;

    /// <summary>Text in the player's language, with placeholders.</summary>
    protected string CaptionTemplate => Words.Get(_config.GetMissionCaptionTemplate(MissionData.MissionType));

    public void Construct(
        ITargetIndicatorsController indicators, ICameraHighlightController highlights, ICurrencyController purse, ILocalizationProvider words,
        MissingResourceHints hints, GameConfig config, Log log)
    {
        _indicators = indicators;
        _highlights = highlights;
        Purse = purse;
        Words = words;
        _hints = hints;
        _config = config;
        _log = log;
    }

    /// <summary>Starts to track the game. The mission may end during this call.</summary>
    public abstract void Init();

    /// <summary>Returns the progress from 0 to 1, which is written to the save.</summary>
    public abstract float GetProgressValue();

    public abstract string GetProgressBarText();

    public virtual float GetProgressBarValue() => GetProgressValue();

    public virtual string GetCaption() => CaptionTemplate;

    /// <summary>Returns where the missions lead that have to come before this one.</summary>
    public virtual string GetDestination() => GetCaption();

    /// <summary>Restores the progress from the save. Called after <see cref="Init"/>.</summary>
    public virtual void SetProgress(float progress)
    {
    }

    /// <summary>Adds the rewards from an island, for missions that couldn't count them there.</summary>
    public virtual void CountBattleRewards(IReadOnlyDictionary<string, long> rewards)
    {
    }

    /// <summary>Returns the amount that would help the player most with this mission, or null for none.</summary>
    public virtual CurrencyAmount? GetRewardForUiOffer() => null;

    /// <summary>Returns the row of a mission that has to come first; null when this one can start. Called before <see cref="Init"/>.</summary>
    public virtual MissionData? GetMockMissionData() => null;

    /// <summary>Returns the delay between the selection of the mission and its start, in seconds.</summary>
    public virtual float DelayInit() => 0;

    public void SetMissionData(MissionData data) => MissionData = data;

    /// <summary>Marks it as a replacement of another mission.</summary>
    public void SetMockData(Mission original) => Original = original;

    public void Complete() => End(() =>
    {
        IsCompleted = true;
        _onComplete.OnNext(this);
    });

    public void CompleteWithSkipped() => End(() => _onCompleteWithSkipped.OnNext(this));

    public void CompleteWithError(string error) => End(() =>
    {
        HasError = true;
        _onCompleteWithError.OnNext(error);
    });

    public CurrencyAmount? GetReward() => MissionData.GetReward(Purse);

    /// <summary>Returns the reward as a number of points, for missions whose reward is counted instead of paid.</summary>
    public long GetPoints() => GetReward()?.Amount ?? 0;

    public void Dispose()
    {
        StopLeading();
        Disposable.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Reports that the progress has changed.</summary>
    protected void UpdateProgress() => _onUpdateProgress.OnNext(this);

    protected void CompleteWithProgress()
    {
        UpdateProgress();
        Complete();
    }

    protected void StartTimer(DateTime completeDateTime, int totalTime) => _onTimerStart.OnNext(new TimerStartData(completeDateTime, totalTime));

    protected void ShowResources(IReadOnlyList<CurrencyAmount> amounts) => _onShowResources.OnNext(amounts);

    protected void HideResources() => _onHideResources.OnNext(Unit.Default);

    /// <summary>Returns the amount that the player can't pay and of which he has least; null when he can pay each of them.</summary>
    protected CurrencyAmount? GetOptimalGetRewardForUiOffer(IEnumerable<CurrencyAmount> left)
        => left.Where(amount => amount.Amount > 0 && !Purse.HasCurrency(amount)).MinBy(amount => Purse.GetAmount(amount.Id));

    private void End(Action notify)
    {
        if (_hasEnded)
            return;
        _hasEnded = true;
        // A goal that is reached needs nothing more, while its reward waits.
        HideResources();
        notify();
        Dispose();
    }
}

/// <summary>A time for which the player only has to wait.</summary>
/// <param name="CompleteDateTime">End of the wait, in UTC.</param>
/// <param name="TotalTime">Total time, in seconds.</param>
public readonly record struct TimerStartData(DateTime CompleteDateTime, int TotalTime);
