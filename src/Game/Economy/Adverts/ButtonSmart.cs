using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Economy.Adverts;

/// <summary>
/// A button whose action may not be ready yet. A press then starts a countdown to that moment, and when the action is ready, the button presses itself.
/// Act on <see cref="Activated"/>, not on the clicks of <see cref="Button"/>.
/// </summary>
public abstract class ButtonSmartBase : UiView
{
    private GameConfig? _config;
    private Clock? _clock;
    private IDisposable? _updateCountdownDisposable;
    private int _leftTimeSeconds;

    public required Button Button { get; init; }
    public SceneObject? rootLoaderAd { get; init; }
    public SceneObject? rootIconAd { get; init; }
    public Label? textCountdown { get; init; }

    /// <summary>Part of <see cref="rootIconAd"/> that is visible while the action is ready.</summary>
    public SceneObject? iconReady { get; init; }

    /// <summary>Replaces <see cref="iconReady"/> until then, so that the player knows before he presses.</summary>
    public SceneObject? iconLater { get; init; }

    public Animator? animator { get; init; }
    public string triggerAnimationPress { get; init; } = ButtonAnimation.Press;

    /// <summary>Hidden while the button waits for its action.</summary>
    public SceneObject[] objectsHideIfInactive { get; set; } = [];

    /// <summary>Emits each press, by the player or by the button itself, for which the action is ready.</summary>
    public Observable<Unit> Activated => Button.Clicked.Where(_ => CanActivate());

    public bool HasActiveUpdateCountdown => _updateCountdownDisposable is not null;

    /// <summary>Time until the action is ready, in seconds, as far as it is known. The countdown is never shorter than that.</summary>
    protected virtual int SecondsToReady => 0;

    public void Construct(GameConfig config, Clock clock) => (_config, _clock) = (config, clock);

    public virtual bool CheckAdditionalCondition() => true;

    public virtual bool CanActivate() => true;

    public void ResetState()
    {
        StopWaiting();
        ShowWaiting(false);
        ShowReady();
    }

    protected override void OnCreated() => Button.Clicked.Subscribe(_ => Press()).TiedTo(this);

    protected override void OnEnabled() => ResetState();

    protected override void OnDisabled() => StopWaiting();

    protected override void OnUpdate()
    {
        if (_clock!.Every(10))
            ShowReady();
    }

    private void Press()
    {
        if (animator?.Has(triggerAnimationPress) == true)
            animator.SetTrigger(triggerAnimationPress);
        if (!HasActiveUpdateCountdown && !CanActivate() && CheckAdditionalCondition())
            Wait();
    }

    private void Wait()
    {
        ShowWaiting(true);
        ShowLeft(Math.Max(_config!.buttonSmartShowSeconds, SecondsToReady));
        _updateCountdownDisposable = Observable.Interval(TimeSpan.FromSeconds(1), _clock!.RealTimers).Subscribe(_ => Check());
    }

    private void Check()
    {
        ShowLeft(_leftTimeSeconds - 1);
        if (_leftTimeSeconds <= 0)
            textCountdown?.Object.IsActive = false;
        // A window that is closing takes no more presses.
        if (!CanActivate() || !Button.IsAvailable)
            return;
        // The countdown is still active, so this click doesn't start another one.
        Button.Click();
        ResetState();
    }

    private void ShowReady()
    {
        bool isReady = CanActivate();
        Button.IsGrey = !isReady;
        iconReady?.IsActive = isReady;
        iconLater?.IsActive = !isReady;
    }

    private void ShowLeft(int seconds)
    {
        _leftTimeSeconds = seconds;
        textCountdown?.Text = TimeProviderExtensions.GetTimerValueClampSeconds(seconds);
    }

    private void ShowWaiting(bool isWaiting)
    {
        rootIconAd?.IsActive = !isWaiting;
        rootLoaderAd?.IsActive = isWaiting;
        textCountdown?.Object.IsActive = true;
        foreach (var thing in objectsHideIfInactive)
            thing.IsActive = !isWaiting;
    }

    private void StopWaiting()
    {
        _updateCountdownDisposable?.Dispose();
        _updateCountdownDisposable = null;
    }
}

/// <summary>A button whose action needs the network.</summary>
public sealed class ButtonSmart : ButtonSmartBase
{
    private IApplicationState? _application;

    public void Construct(IApplicationState application) => _application = application;

    public override bool CanActivate() => _application?.HasInternet == true;
}

/// <summary>A button whose action needs an available advert.</summary>
public sealed class ButtonRewardSmart : ButtonSmartBase
{
    private IPelorin? _pelorin;
    private Log? _log;

    /// <summary>Place of the advert (see <see cref="IAdController"/>).</summary>
    public string AdPlacement { get; set; } = "";

    protected override int SecondsToReady => _pelorin?.SecondsToRewarded ?? 0;

    public void Construct(IPelorin pelorin, Log log) => (_pelorin, _log) = (pelorin, log);

    public void SetAdPlacement(string placement) => AdPlacement = placement;

    public override bool CanActivate() => _pelorin?.IsRewardedAvailable(AdPlacement) == true;

    public override bool CheckAdditionalCondition()
    {
        if (AdPlacement.Length > 0)
            return true;
        string path = "";
        for (var parent = Button.Object.Parent; parent is not null; parent = parent.Parent)
            path += " : " + parent.Name;
        _log?.Error($"{nameof(ButtonRewardSmart)} error : {nameof(AdPlacement)} is not set path in hierarchy = {path}");
        return false;
    }
}

/// <summary>Plays an animation at each click.</summary>
public sealed class ButtonAnimation(Button button, Animator animator) : UiView
{
    public const string Press = "press";

    public string TriggerAnimationPress { get; init; } = Press;

    protected override void OnCreated() => button.Clicked.Subscribe(_ => Play()).TiedTo(this);

    private void Play()
    {
        if (Object.IsActiveInScene && animator.Has(TriggerAnimationPress))
            animator.SetTrigger(TriggerAnimationPress);
    }
}
