using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Visuals.Clips;
using R3;

namespace Keepshore.Game.Ui;

/// <summary>What is seen of a window that fades or plays a clip when it comes and goes.</summary>
public class UiViewCanvasGroup : UiView
{
    private SignalBus? _signalBus;
    private CanvasSystem? _canvases;
    private IDisposable? _backHandler;
    private TweenSystem _tweens = null!;

    /// <summary>What is left to do for a window on its way out.</summary>
    private Action? _finish;

    /// <summary>Swells when the window opens.</summary>
    public required Rect Body { get; init; }

    /// <summary>Fades with the window. An <see cref="IAnimator"/> on its object takes the place of the fades.</summary>
    public Group CanvasGroup => field ??= Object.Require<Group>();

    /// <summary>The fade that runs now. A new one ends it, and with it the end that it would have had.</summary>
    public Tween Tween { get; private set; }

    public bool IsClosing { get; private set; }

    /// <summary>What Escape does while the window is seen; without it the window stays, and so do those behind it.</summary>
    public Action? Back { get; set; }

    public void Construct(TweenSystem tweens, CanvasSystem canvases, SignalBus? signalBus = null)
    {
        (_tweens, _canvases, _signalBus) = (tweens, canvases, signalBus);
        if (IsLive)
            OnEnabled();
    }

    /// <summary>For windows: it is unseen until it is opened, and Escape leaves it as each of these buttons does.</summary>
    public void StartHidden(Action leave, params ReadOnlySpan<Button> leavers)
    {
        Object.IsActive = false;
        Back = leave;
        foreach (var button in leavers)
            button.Clicked.Subscribe(_ => leave()).TiedTo(this);
    }

    /// <summary>Over all others of its canvas.</summary>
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

    /// <param name="complete">Called while the window can still be seen.</param>
    public Tween HideAnimation(IUiPresenter? uiPresenter, Action? complete = null)
    {
        // A quick second click must not buy or take anything twice.
        CanvasGroup.IsInteractable = false;
        IsClosing = true;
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
            // Whoever shows it next without a fade expects to see and to use it.
            (CanvasGroup.Alpha, CanvasGroup.IsInteractable, IsClosing) = (1, true, false);
        }
    }

    protected override void OnEnabled()
    {
        if (Back is not null || Object.Get<Canvas>() is { HoldsFocus: true })
            _backHandler = _canvases?.Presses.Back.Add(Object, () => Back?.Invoke());
    }

    protected override void OnDisabled()
    {
        _backHandler?.Dispose();
        if (IsGone || _finish is null)
            return;
        // Hidden on its way out, it is there at once; its clip stops with it and would never tell.
        Tween.Kill();
        End(_finish);
    }

    /// <summary>Once for each way out, and never for one that was called back.</summary>
    private void End(Action? finish)
    {
        if (finish is null || finish != _finish)
            return;
        _finish = null;
        finish();
    }
}
