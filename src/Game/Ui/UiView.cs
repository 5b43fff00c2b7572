using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Visuals;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Game.Ui;

/// <summary>The visible side of a window, a panel, a sign, or a part of one, such as a row.</summary>
public class UiView : Component
{
    private readonly Subject<UiView> _onShow = new();
    private readonly Subject<UiView> _onHide = new();
    private IAnimator? _animator;

    public Observable<UiView> OnShow => _onShow;
    public Observable<UiView> OnHide => _onHide;

    /// <summary>The labels on and below its object that have a key. They follow the player's language.</summary>
    public IReadOnlyList<Label> LocalizationFields => Object.FindLocalized();

    public Feedback? FeedbackShow { get; init; }
    public Feedback? FeedbackHide { get; init; }

    /// <summary>Shows or hides the view. The event fires even when nothing changes.</summary>
    public void Show(bool isShow)
    {
        Object.IsActive = isShow;
        (isShow ? _onShow : _onHide).OnNext(this);
    }

    /// <summary>Hides the view unless it is already hidden.</summary>
    public void Hide()
    {
        if (IsShow())
            Show(false);
    }

    public bool IsShow() => !IsGone && Object.IsActive;

    public bool GetAnimator([NotNullWhen(true)] out IAnimator? animator) => (animator = _animator ??= Object.Find<IAnimator>()) is not null;

    public void AnimationShow()
    {
        Show(true);
        if (GetAnimator(out var animator))
            animator.Play("show");
    }

    public void AnimationHide()
    {
        if (!GetAnimator(out var animator) || !animator.Play("hide", Hide))
            Hide();
    }
}
