using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Data;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;
using R3;

namespace Keepshore.Game.Progression.Tutorial;

/// <summary>One thing that the player is shown, with a short hint if it has one. It is placed with a <see cref="MapGuid"/>.</summary>
public abstract class TutorialStep : Component
{
    private readonly Subject<TutorialStep> _onActivate = new();
    private readonly Subject<TutorialStep> _onComplete = new();
    private UiHintsViewPresenter _hints = null!;
    private UiJoystickTutorialView _walking = null!;
    private ILocalizationProvider _words = null!;
    private CanvasSystem _canvases = null!;
    private TweenSystem _tweens = null!;
    private SignalBus _signals = null!;
    private bool _hasShownCaption;

    public Observable<TutorialStep> OnActivate => _onActivate;

    public Observable<TutorialStep> OnComplete => _onComplete;

    /// <summary>Reports know it by this name.</summary>
    public string stepName { get; init; } = "";

    /// <summary>Waits until others are done.</summary>
    public bool hasRequiredSteps { get; init; } = true;

    /// <inheritdoc cref="hasRequiredSteps"/>
    public IReadOnlyList<TutorialStep> RequiredSteps { get; init; } = [];

    /// <summary>Whoever finds out by himself in this time is not told.</summary>
    public float delayActivateSeconds { get; init; }

    /// <summary>The key of the hint; empty for none.</summary>
    public string caption { get; init; } = "";

    public float showCaptionDelay { get; init; } = .7f;

    /// <summary>Seconds after which it is done in any case; 0 for never.</summary>
    public float autocompleteTime { get; init; }

    public string Guid => Object.Require<MapGuid>().Guid;

    public bool IsComplete { get; private set; }

    public bool IsActive { get; private set; }

    /// <summary>Ends when the step is done.</summary>
    protected Lifetime Disposable { get; } = new();

    public void Construct(UiHintsViewPresenter hints, UiJoystickTutorialView walking, ILocalizationProvider words, CanvasSystem canvases, TweenSystem tweens, SignalBus signals)
        => (_hints, _walking, _words, _canvases, _tweens, _signals) = (hints, walking, words, canvases, tweens, signals);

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

    /// <summary>It may be done before it was its turn, or once more.</summary>
    public void Complete()
    {
        CompleteStep();
        HideHint();
        (IsComplete, IsActive) = (true, false);
        Disposable.Clear();
        _onComplete.OnNext(this);
    }

    /// <summary>Shows what to do, and completes the step when it is done. That may be at once.</summary>
    protected abstract void ActivateStep();

    /// <summary>Clears away what was shown.</summary>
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
        _signals.GetStream<SignalHideView>().Where(static signal => signal.View is UiViewCanvasGroup).Subscribe(_ => ShowHint()).TiedTo(Disposable);
    }

    /// <summary>One thing at a time: windows and the help with the keys come first, and the hint after them.</summary>
    private void ShowHint()
    {
        if (caption.Length == 0 || _walking.IsShow() || _canvases.Presses.Focus.TakesStick)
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
