/*
 * Turns a press that comes too early into a wait that ends in a second, automatic click. Press
 * starts the wait if CanActivate is false and the additional condition holds; Check then runs once
 * a second, and clicks the button as soon as CanActivate is true. The subscription in
 * _updateCountdownDisposable doubles as the waiting flag, so it must be cleared whenever a wait
 * ends. Construct has to run before a wait can start.
 */
using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell;
using R3;

namespace Keepshore.Game.Ui.Widgets;

/// <summary>
/// A button for what may not be ready yet. A press then waits and counts down, and once it is ready the button presses itself.
/// Owners go on only when <see cref="CanActivate"/> is true.
/// </summary>
public abstract class ButtonSmartBase : UiView
{
    private GameConfig? _config;
    private Clock? _clock;
    private IDisposable? _updateCountdownDisposable;
    private int _leftTimeSeconds;

    public required Button Button;
    public SceneObject? rootLoaderAd;
    public SceneObject? rootIconAd;
    public Label? textCountdown;
    public Animator? animator;
    public string triggerAnimationPress = ButtonAnimation.Press;
    public SceneObject[] objectsHideIfInactive = [];

    public bool HasActiveUpdateCountdown => _updateCountdownDisposable is not null;

    public void Construct(GameConfig config, Clock clock) => (_config, _clock) = (config, clock);

    /// <summary>What a press that comes too early counts down from.</summary>
    protected virtual int SecondsToWait => _config!.buttonSmartShowSeconds;

    public virtual bool CheckAdditionalCondition() => true;

    public virtual bool CanActivate() => true;

    public void ResetState()
    {
        StopWaiting();
        ShowWaiting(false);
    }

    protected override void OnCreated() => Button.Clicked.Subscribe(_ => Press()).TiedTo(this);

    /// <summary>
    /// A wait does not outlive disabling, so the button comes back with its idle looks.
    /// </summary>
    protected override void OnEnabled() => ResetState();

    protected override void OnDisabled() => StopWaiting();

    private void Press()
    {
        if (animator?.Has(triggerAnimationPress) == true)
            animator.SetTrigger(triggerAnimationPress);
        // A press during a wait changes nothing, and a press that can go on at once is left to the
        // other subscribers of the click.
        if (!HasActiveUpdateCountdown && !CanActivate() && CheckAdditionalCondition())
            Wait();
    }

    private void Wait()
    {
        ShowWaiting(true);
        ShowLeft(SecondsToWait);
        _updateCountdownDisposable = Observable.Interval(TimeSpan.FromSeconds(1), _clock!.RealTime).Subscribe(_ => Check());
    }

    /// <summary>
    /// The countdown is only for show: from 3 the ticks give 2, 1 and 0, where the label
    /// disappears, but checking goes on each second until CanActivate is true.
    /// </summary>
    private void Check()
    {
        ShowLeft(_leftTimeSeconds - 1);
        if (_leftTimeSeconds <= 0)
            textCountdown?.Object.IsActive = false;
        if (!CanActivate())
            return;
        // Still waiting, so this press starts no new wait.
        Button.Click();
        // Must follow the click, because clearing the subscription earlier would remove the flag
        // that Press reads.
        ResetState();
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
        // Shown again in both states, since an earlier countdown may have hidden it at zero.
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
