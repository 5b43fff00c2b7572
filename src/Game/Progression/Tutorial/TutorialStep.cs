using Keepshore.Game.Battle.Map;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Data;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Tutorial;

/// <summary>One step of the tutorial, with an optional hint. Its object must have a <see cref="MapGuid"/>.</summary>
public abstract class TutorialStep : Component
{
    private readonly Subject<TutorialStep> _onActivate = new();
    private readonly Subject<TutorialStep> _onComplete = new();
    private UiHintsViewPresenter _hints = null!;
    private ILocalizationProvider _words = null!;
    private IUiCharUpgradeViewPresenter _lessons = null!;
    private IUiBattleActivateMapViewPresenter _map = null!;
    private TweenSystem _tweens = null!;
    private bool _hasShownCaption;

    public Observable<TutorialStep> OnActivate => _onActivate;
    public Observable<TutorialStep> OnComplete => _onComplete;

    /// <summary>Name of the step in analytics.</summary>
    public string stepName { get; init; } = "";

    /// <summary>Whether it starts only after the required steps.</summary>
    public bool hasRequiredSteps { get; init; } = true;

    /// <summary>The steps that have to be completed first, unless <see cref="hasRequiredSteps"/> is false.</summary>
    public IReadOnlyList<TutorialStep> RequiredSteps { get; init; } = [];

    /// <summary>Delay before the step shows anything, in seconds, so that the player can find out by himself.</summary>
    public float delayActivateSeconds { get; init; }

    /// <summary>Localization key of the hint; empty for none.</summary>
    public string caption { get; init; } = "";

    public float showCaptionDelay { get; init; } = .7f;

    /// <summary>Time from the end of <see cref="delayActivateSeconds"/> until the step completes by itself, in seconds; 0 for never.</summary>
    public float autocompleteTime { get; init; }

    public string Guid => Object.Require<MapGuid>().Guid;
    public bool IsComplete { get; private set; }
    public bool IsActive { get; private set; }

    /// <summary>Ends when the step is completed.</summary>
    protected Lifetime Disposable { get; } = new();

    public void Construct(
        UiHintsViewPresenter hints, ILocalizationProvider words, IUiCharUpgradeViewPresenter lessons, IUiBattleActivateMapViewPresenter map,
        TweenSystem tweens)
    {
        _hints = hints;
        _words = words;
        _lessons = lessons;
        _map = map;
        _tweens = tweens;
    }

    public void SetIsComplete(bool value) => IsComplete = value;

    public void Activate()
    {
        if (IsComplete)
            return;
        Disposable.Clear();
        IsActive = true;
        _onActivate.OnNext(this);
        _tweens.RealDelay(delayActivateSeconds, Start).TiedTo(Disposable);
    }

    /// <summary>Completes the step. It can be called before the step is active, and more than once.</summary>
    public void Complete()
    {
        CompleteStep();
        HideHint();
        (IsComplete, IsActive) = (true, false);
        Disposable.Clear();
        _onComplete.OnNext(this);
    }

    /// <summary>Shows what to do, and completes the step when it is done, which may be at once.</summary>
    protected abstract void ActivateStep();

    /// <summary>Removes what was shown.</summary>
    protected abstract void CompleteStep();

    protected override void OnDestroyed() => Disposable.Dispose();

    private void Start()
    {
        ActivateStep();
        if (!IsActive)
            return;
        _tweens.RealDelay(showCaptionDelay, ShowHint).TiedTo(Disposable);
        if (autocompleteTime > 0)
            _tweens.RealDelay(autocompleteTime, Complete).TiedTo(Disposable);
        _lessons.OnClose.Merge(_map.OnHide.AsUnitObservable()).Subscribe(_ => ShowHint()).TiedTo(Disposable);
        _map.OnShow.Subscribe(_ => HideHint()).TiedTo(Disposable);
    }

    /// <summary>Shows the hint. Any window that opens clears it; after the lessons and the map it comes back.</summary>
    private void ShowHint()
    {
        if (caption.Length == 0)
            return;
        _hasShownCaption = true;
        _hints.ShowSimpleHint(_words.Get(caption));
    }

    private void HideHint()
    {
        if (!_hasShownCaption)
            return;
        _hasShownCaption = false;
        _hints.HideSimpleHint();
        _hints.ShowRewardFx();
    }
}
