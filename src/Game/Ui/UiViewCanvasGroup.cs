using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Shell.Signals;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Ui;

/// <summary>What is seen of a window that fades or plays a clip when it comes and goes.</summary>
public class UiViewCanvasGroup : UiView
{
    private SignalBus? _signalBus;
    private CanvasSystem? _canvases;
    private IDisposable? _backHandler;
    private TweenSystem _tweens = null!;

    /// <summary>Swells when the window opens.</summary>
    public required Rect Body { get; init; }

    /// <summary>Fades with the window. An <see cref="IAnimator"/> on its object takes the place of the fades.</summary>
    public required Group CanvasGroup { get; init; }

    /// <summary>The fade that runs now. A new one ends it, and with it the end that it would have had.</summary>
    public Tween Tween { get; private set; }

    /// <summary>What Escape does while the window is seen; without it the window stays, and so do those behind it.</summary>
    public Action? Back { get; set; }

    public void Construct(TweenSystem tweens, CanvasSystem canvases, SignalBus? signalBus = null)
    {
        (_tweens, _canvases, _signalBus) = (tweens, canvases, signalBus);
        if (IsLive)
            OnEnabled();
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
        CanvasGroup.IsInteractable = true;
        if (CanvasGroup.Object.Get<IAnimator>() is { } animator)
        {
            if (!animator.Play("show", complete))
                complete?.Invoke();
            return default;
        }
        Tween.Kill();
        return Tween = _tweens.FadeIn(this, Body, CanvasGroup, complete);
    }

    /// <param name="complete">Called while the window can still be seen.</param>
    public Tween HideAnimation(IUiPresenter? uiPresenter, Action? complete = null)
    {
        // A quick second click must not buy or take anything twice.
        CanvasGroup.IsInteractable = false;
        if (CanvasGroup.Object.Get<IAnimator>() is { } animator)
        {
            if (!animator.Play("hide", Finish))
                Finish();
            return default;
        }
        Tween.Kill();
        return Tween = _tweens.FadeOut(this, CanvasGroup, Finish);

        void Finish()
        {
            complete?.Invoke();
            if (Object.IsActiveInScene)
            {
                if (uiPresenter is not null)
                    uiPresenter.Hide();
                else
                    Hide();
            }
            // Whoever shows it next without a fade expects to see and to use it.
            (CanvasGroup.Alpha, CanvasGroup.IsInteractable) = (1, true);
        }
    }

    protected override void OnEnabled()
    {
        if (Back is not null || Object.Get<Canvas>() is { HoldsFocus: true })
            _backHandler = _canvases?.Presses.Back.Add(() => Back?.Invoke());
    }

    protected override void OnDisabled() => _backHandler?.Dispose();
}
