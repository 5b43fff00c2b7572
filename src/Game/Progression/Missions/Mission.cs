using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Visuals.Cameras;
using R3;

namespace Keepshore.Game.Progression.Missions;

/// <summary>
/// One goal that the player is given. It is made anew for each use, follows the game from <see cref="Init"/> on, and ends once: reached,
/// skipped or with an error. All that it listens to and its arrow end with it.
/// </summary>
public abstract partial class Mission : IDisposable
{
    private readonly Subject<IReadOnlyList<CurrencyAmount>> _onShowResources = new();
    private readonly Subject<Unit> _onHideResources = new();
    private readonly Subject<string> _onCompleteWithError = new();
    private readonly Subject<Mission> _onCompleteWithSkipped = new();
    private readonly Subject<Mission> _onComplete = new();
    private readonly Subject<Mission> _onUpdateProgress = new();
    private readonly Subject<Unit> _onUpdateCaption = new();
    private readonly Subject<TimerStartData> _onTimerStart = new();
    private bool _hasEnded;

    /// <summary>What is missing for the goal.</summary>
    public Observable<IReadOnlyList<CurrencyAmount>> OnShowResources => _onShowResources;

    public Observable<Unit> OnHideResources => _onHideResources;

    public Observable<string> OnCompleteWithError => _onCompleteWithError;

    public Observable<Mission> OnCompleteWithSkipped => _onCompleteWithSkipped;

    public Observable<Mission> OnComplete => _onComplete;

    public Observable<Mission> OnUpdateProgress => _onUpdateProgress;

    public Observable<Unit> OnUpdateCaption => _onUpdateCaption;

    /// <summary>The goal comes by itself at a time.</summary>
    public Observable<TimerStartData> OnTimerStart => _onTimerStart;

    public MissionData MissionData { get; private set; } = new();

    /// <summary>What the row that it stands in for would report; none for a mission of the story itself.</summary>
    public string? OriginalMissionParams { get; private set; }

    /// <summary>The building that keeps the goal of that row locked.</summary>
    public string? BuildingIdMissionReplaced { get; private set; }

    /// <summary>Stands in for one whose goal is still locked.</summary>
    public bool IsMockMission => OriginalMissionParams is not null;

    /// <summary>Its words in the player's language, with places for what it is about.</summary>
    public string CaptionTemplate { get; private set; } = "";

    /// <summary>Its goal is reached.</summary>
    public bool IsCompleted { get; private set; }

    public bool HasError { get; private set; }

    public bool IsDispose => Disposable.IsOver;

    /// <summary>The player has taken what it pays. Kept by whoever pays it.</summary>
    public bool IsClaimed { get; set; }

    /// <summary>What belongs to the mission; its owner ties what he listens to here too.</summary>
    public Lifetime Disposable { get; } = new();

    protected ICurrencyController Purse { get; private set; } = null!;

    protected ILocalizationProvider Words { get; private set; } = null!;

    public void Construct(
        ITargetIndicatorsController indicators, ICameraHighlightController highlights, ICurrencyController purse, ILocalizationProvider words, MissingResourceHints hints,
        IResourceTargetProvider sources, SignalBus signals, GameConfig config, Clock clock, Log log)
        => (_indicators, _highlights, Purse, Words, _hints, _sources, _signals, _config, _clock, _log) = (indicators, highlights, purse, words, hints, sources, signals, config, clock, log);

    /// <summary>Begins to follow the game. It may end within this call.</summary>
    public abstract void Init();

    /// <summary>How far it has come, from 0 to 1, as the save keeps it.</summary>
    public abstract float GetProgressValue();

    public abstract string GetProgressBarText();

    public virtual float GetProgressBarValue() => GetProgressValue();

    public virtual string GetCaption() => CaptionTemplate;

    /// <summary>Goes on from what the save has kept; called once, after <see cref="Init"/>.</summary>
    public virtual void SetProgress(float progress)
    {
    }

    /// <summary>What an island brought, where such missions could not count it.</summary>
    public virtual void CountBattleRewards(IReadOnlyDictionary<string, long> rewards)
    {
    }

    /// <summary>What would help the player most to reach it.</summary>
    public virtual CurrencyAmount? GetRewardForUiOffer() => null;

    /// <summary>While the goal is locked, the row of what unlocks it, and the building that keeps it locked. Asked before <see cref="Init"/>.</summary>
    public virtual (MissionData Row, string BuildingId)? GetMockMissionData() => null;

    /// <summary>Seconds from the moment when it was chosen to its start.</summary>
    public virtual float DelayInit() => 0;

    public void SetMissionData(MissionData data) => MissionData = data;

    /// <summary>Makes it stand in for another one.</summary>
    public void SetMockData(string originalMissionParams, string buildingIdMissionReplaced)
        => (OriginalMissionParams, BuildingIdMissionReplaced) = (originalMissionParams, buildingIdMissionReplaced);

    public void SetCaptionTemplate(string template)
    {
        CaptionTemplate = template;
        _onUpdateCaption.OnNext(Unit.Default);
    }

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

    /// <summary>What it pays, where that is counted and not given.</summary>
    public long GetPoints() => GetReward()?.Amount ?? 0;

    public void Dispose()
    {
        StopLeading();
        Disposable.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Tells that it has come further, or back.</summary>
    protected void UpdateProgress() => _onUpdateProgress.OnNext(this);

    protected void CompleteWithProgress()
    {
        UpdateProgress();
        Complete();
    }

    /// <param name="totalTime">In seconds.</param>
    protected void StartTimer(DateTime completeDateTime, int totalTime) => _onTimerStart.OnNext(new TimerStartData(completeDateTime, totalTime));

    protected void ShowResources(IReadOnlyList<CurrencyAmount> amounts) => _onShowResources.OnNext(amounts);

    protected void HideResources() => _onHideResources.OnNext(Unit.Default);

    /// <summary>Of what is left to pay, the one thing that the player lacks most; none when he can pay it all.</summary>
    protected CurrencyAmount? GetOptimalGetRewardForUiOffer(IEnumerable<CurrencyAmount> left)
        => left.Where(amount => amount.Amount > 0 && !Purse.HasCurrency(amount)).MinBy(amount => Purse.GetAmount(amount.Id));

    private void End(Action tell)
    {
        if (_hasEnded)
            return;
        _hasEnded = true;
        tell();
        Dispose();
    }
}

/// <summary>A goal that comes by itself.</summary>
/// <param name="TotalTime">In seconds.</param>
public readonly record struct TimerStartData(DateTime CompleteDateTime, int TotalTime);
