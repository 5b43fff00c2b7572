using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Game.Ui;

/// <summary>The view of a window that fades, or plays a clip, when it opens and closes.</summary>
public class UiViewCanvasGroup : UiView
{
    private SignalBus? _signalBus;
    private CanvasSystem? _canvases;
    private IDisposable? _backHandler;

    private TweenSystem _tweens = null!;

    /// <summary>Completes the closing that is in progress.</summary>
    private Action? _finish;

    /// <summary>The part that is scaled when the window opens.</summary>
    public required Rect Body { get; init; }

    /// <summary>Fades with the window. If its object has an <see cref="IAnimator"/>, clips are played instead of the fades.</summary>
    public Group CanvasGroup => field ??= Object.Require<Group>();

    /// <summary>The running fade. A new one cancels it together with its completion.</summary>
    public Tween Tween { get; private set; }

    public bool IsClosing { get; private set; }

    /// <summary>Whether it is shown, and not fading out.</summary>
    public bool IsOpen => IsShow() && !IsClosing;

    /// <summary>Called on Escape while the window is in front. If it is null for a window that holds the focus, Escape does nothing.</summary>
    public Action? Back { get; set; }

    public void Construct(TweenSystem tweens, CanvasSystem canvases, SignalBus? signalBus = null)
    {
        (_tweens, _canvases, _signalBus) = (tweens, canvases, signalBus);
        if (IsLive)
            OnEnabled();
    }

    /// <summary>Hides the window until it is opened.</summary>
    /// <param name="leave">Closes the window. Called by Escape and by each of the buttons.</param>
    public void StartHidden(Action leave, params ReadOnlySpan<Button> closeButtons)
    {
        Object.IsActive = false;
        Back = leave;
        foreach (var button in closeButtons)
            button.Clicked.Subscribe(_ => leave()).TiedTo(this);
    }

    /// <summary>Opens the window in front of all others on its canvas.</summary>
    public void OpenInFront(IUiPresenter presenter)
    {
        Object.SiblingIndex = int.MaxValue;
        ShowAnimation(presenter);
    }

    public Tween ShowAnimation(IUiPresenter? uiPresenter, Action? complete = null)
    {
        _signalBus?.Fire(new SignalWindowOpen(this));
        if (!Object.IsActiveInScene)
        {
            if (uiPresenter is not null)
                uiPresenter.Show();
            else
                Show(true);
        }
        if (IsClosing)
            Register();
        (_finish, IsClosing) = (null, false);
        CanvasGroup.IsInteractable = true;
        if (Object.Get<IAnimator>() is { } animator)
        {
            if (!animator.Play("show", complete))
                complete?.Invoke();
            return default;
        }
        Tween.Kill();
        return Tween = _tweens.FadeIn(this, Body, CanvasGroup, complete);
    }

    /// <param name="complete">Called just before the window is hidden, or just after if something else hides it while it closes.</param>
    public Tween HideAnimation(IUiPresenter? uiPresenter, Action? complete = null)
    {
        // A quick second click must not buy or take anything twice.
        CanvasGroup.IsInteractable = false;
        IsClosing = true;
        // Escape now belongs to the window behind.
        Unregister();
        var finish = _finish = Finish;
        if (Object.Get<IAnimator>() is { } animator)
        {
            if (!animator.Play("hide", () => End(finish)))
                End(finish);
            return default;
        }
        Tween.Kill();
        return Tween = _tweens.FadeOut(this, CanvasGroup, () => End(finish));

        void Finish()
        {
            complete?.Invoke();
            if (IsShow())
            {
                if (uiPresenter is not null)
                    uiPresenter.Hide();
                else
                    Hide();
            }
            // The next caller may show it without a fade, so it must be visible and usable again.
            CanvasGroup.Alpha = 1;
            CanvasGroup.IsInteractable = true;
            IsClosing = false;
        }
    }

    protected override void OnEnabled() => Register();

    protected override void OnDisabled()
    {
        Unregister();
        if (IsGone || _finish is null)
            return;
        // A window that is hidden while it closes completes at once. Its clip stops with it and would never report its end.
        Tween.Kill();
        End(_finish);
    }

    private void Register()
    {
        Unregister();
        if (Back is not null || Object.Get<Canvas>() is { HoldsFocus: true })
            _backHandler = _canvases?.Presses.Back.Add(Object, GoBack);
    }

    private void Unregister() => _backHandler?.Dispose();

    private void GoBack()
    {
        if (CanvasGroup.IsInteractable)
            Back?.Invoke();
    }

    /// <summary>Completes a closing once, and never one that was cancelled because the window was opened again.</summary>
    private void End(Action? finish)
    {
        if (finish is null || finish != _finish)
            return;
        _finish = null;
        finish();
    }
}
