using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Ecs;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Visuals.Cameras;
using R3;

namespace Keepshore.Game.Progression.Missions;

/// <summary>
/// One goal that the player is given. It is made anew for each use, follows the game from <see cref="Init"/> on, and ends once: reached,
/// skipped or with an error. All that it listens to and its arrow end with it.
/// </summary>
public abstract class Mission : IDisposable
{
    /// <summary>An arrow hangs so much higher over a price while some of it is offered there.</summary>
    private const float DEFAULT_MISSING_RESOURCES_ITEM_OFFSET = 2.2f;

    /// <summary>An arrow touches the ground of a zone, since its price stands before it. Any higher, it would point at the building site behind.</summary>
    private const float OverZone = -2.1f;

    /// <summary>A payment is many small pieces, and the arrow follows none of them.</summary>
    private static readonly TimeSpan LookPause = TimeSpan.FromSeconds(.5);

    private readonly Subject<IReadOnlyList<CurrencyAmount>> _onShowResources = new();
    private readonly Subject<Unit> _onHideResources = new();
    private readonly Subject<string> _onCompleteWithError = new();
    private readonly Subject<Mission> _onCompleteWithSkipped = new();
    private readonly Subject<Mission> _onComplete = new();
    private readonly Subject<Mission> _onUpdateProgress = new();
    private readonly Subject<Unit> _onUpdateCaption = new();
    private readonly Subject<TimerStartData> _onTimerStart = new();
    private IResourceTargetProvider _sources = null!;
    private Clock _clock = null!;
    private ITargetIndicatorsController _indicators = null!;
    private ICameraHighlightController _highlights = null!;
    private MissingResourceHints _hints = null!;
    private SignalBus _signals = null!;
    private GameConfig _config = null!;
    private Log _log = null!;
    private IDisposable _arrow = R3.Disposable.Empty;
    private IDisposable _leading = R3.Disposable.Empty;

    /// <summary>Where the goal itself is, when the arrow may lead elsewhere first.</summary>
    private SceneObject? _place;
    private Link<TargetIndicatorBase> _indicator;
    private CameraFlight? _flyToTarget;
    private float _indicatorOffset;
    private bool _isArrowHidden;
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

    /// <summary>The arrow over the goal, as long as there is one.</summary>
    protected TargetIndicatorBase? Indicator => _indicator.Value;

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

    /// <summary>Shows the player where the goal is.</summary>
    /// <param name="complete">Called when he has seen it, unless the mission ends before.</param>
    public virtual void FlyToTarget(Action? complete)
    {
        if (Indicator is not { } target || _flyToTarget is not null)
        {
            complete?.Invoke();
            return;
        }
        _flyToTarget = _highlights.MoveCameraToTarget(_place ?? target.Object, _config.delayMoveToUnlock, complete: () =>
        {
            _flyToTarget = null;
            complete?.Invoke();
        });
    }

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

    public void ShowIndicator(bool isShown)
    {
        _isArrowHidden = !isShown;
        Indicator?.Show(isShown);
    }

    public CurrencyAmount? GetReward() => MissionData.GetReward(Purse);

    /// <summary>What it pays, where that is counted and not given.</summary>
    public long GetPoints() => GetReward()?.Amount ?? 0;

    public void Dispose()
    {
        _flyToTarget?.Dispose();
        _flyToTarget = null;
        _leading.Dispose();
        DestroyIndicator();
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

    /// <summary>Without an arrow the player would not know where to go.</summary>
    protected void CheckIndicatorSkippedComplete()
    {
        if (Indicator is null)
            CompleteWithSkipped();
    }

    /// <summary>Hangs the arrow that the row asks for over a target.</summary>
    /// <param name="isInZone">The target only marks the place of a zone.</param>
    protected void CreateIndicator(SceneObject? root, bool isInZone = false)
    {
        if (root is null)
            return;
        DestroyIndicator();
        switch (GetArrowType())
        {
            case MissionArrowType.Tutorial or MissionArrowType.Common:
                _indicator = _indicators.CreateIndicatorByArrowType(GetArrowType(), root, isInZone || root.Get<TriggerZone>() is not null ? OverZone : 0);
                Indicator!.Show(!_isArrowHidden);
                _arrow = R3.Disposable.Create(() => Indicator?.Object.Destroy());
                break;
            case MissionArrowType.Custom:
                _arrow = CreateCustomArrow(root);
                break;
        }
    }

    /// <summary>Points at the goal in a way of its own.</summary>
    protected virtual IDisposable CreateCustomArrow(SceneObject root)
    {
        _log.Error($"[Mission] Mission '{MissionData.MissionType}' not implement logic for custom arrow");
        return R3.Disposable.Empty;
    }

    /// <summary>Hangs the arrow over a target, or moves the one that there is.</summary>
    protected void PointAt(SceneObject target)
    {
        if (Indicator is not { } arrow)
            CreateIndicator(target);
        else if (arrow.Object.Parent != target)
            target.Add(arrow.Object);
    }

    /// <summary>Lets the arrow lead to what can be done now for something that has its price: first to what the player lacks, then to the place.</summary>
    /// <param name="left">What is still to be paid.</param>
    /// <inheritdoc cref="CreateIndicator"/>
    protected void LeadTo(SceneObject place, Func<IEnumerable<CurrencyAmount>> left, bool isInZone = false)
    {
        _place = place;
        _leading.Dispose();
        // The save hears of all that comes and goes, also on piles.
        _leading = _signals.GetStream<SignalSaveGame>().AsUnitObservable().ThrottleLast(LookPause, _clock.GameTime).Prepend(Unit.Default).Subscribe(_ =>
        {
            var next = FindNext(left()) ?? place;
            if (next != Indicator?.Object.Parent)
                CreateIndicator(next, isInZone && next == place);
        });
    }

    protected void DestroyIndicator()
    {
        _arrow.Dispose();
        (_arrow, _indicator, _indicatorOffset) = (R3.Disposable.Empty, default, 0);
    }

    /// <summary>Lets a large arrow make way for what is offered over a building's price.</summary>
    protected void SubscribeChangeIndicatorOffset(GameEntity building)
    {
        if (GetArrowType() != MissionArrowType.Tutorial)
            return;
        _hints.OnShowMissingResources.Where(entity => entity == building).Subscribe(_ => LiftIndicator(DEFAULT_MISSING_RESOURCES_ITEM_OFFSET)).TiedTo(Disposable);
        _hints.OnHideMissingResources.Where(entity => entity == building).Subscribe(_ => LiftIndicator(0)).TiedTo(Disposable);
    }

    /// <summary>Of what is left to pay, the one thing that the player lacks most; none when he can pay it all.</summary>
    protected CurrencyAmount? GetOptimalGetRewardForUiOffer(IEnumerable<CurrencyAmount> left)
        => left.Where(amount => amount.Amount > 0 && !Purse.HasCurrency(amount)).MinBy(amount => Purse.GetAmount(amount.Id));

    /// <summary>Whoever sells goods for coins may need them again, so coins come first.</summary>
    private SceneObject? FindNext(IEnumerable<CurrencyAmount> left)
        => left.Where(amount => amount.Amount > 0 && !Purse.HasCurrency(amount)).OrderByDescending(static amount => amount.Id == GameConfig.REGULAR_COINS)
            .Select(amount => _sources.GetFirstStep(amount.Id)).FirstOrDefault(static step => step is not null);

    private MissionArrowType GetArrowType() => Enum.TryParse<MissionArrowType>(MissionData.ArrowType, out var type) ? type : MissionArrowType.Common;

    private void LiftIndicator(float height)
    {
        if (Indicator is not { } arrow)
            return;
        arrow.Transform.LocalPosition += new Vector3(0, height - _indicatorOffset, 0);
        _indicatorOffset = height;
    }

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
