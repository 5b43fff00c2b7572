using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui.Layouts;

namespace Keepshore.Game.Ui.Widgets;

/// <summary>
/// A badge, for example on a button or an item. Its root has one child for each state except None, in the order of the states. While it shows one, the button
/// calls for attention.
/// </summary>
public sealed class AttentionState(SceneObject attentionRoot) : Component
{
    private EAttentionState _lastAttentionState;

    /// <param name="checkState">Whether to do nothing if the badge has this state already.</param>
    public void SetState(EAttentionState attentionState, bool checkState = true)
    {
        if (checkState && attentionState == _lastAttentionState)
            return;
        _lastAttentionState = attentionState;
        attentionRoot.IsActive = true;
        for (int i = 0; i < attentionRoot.Children.Count; i++)
            attentionRoot.Children[i].IsActive = i + 1 == (int)attentionState;
        Call(attentionState != EAttentionState.None);
    }

    public EAttentionState GetAttentionState()
    {
        for (int i = 0; i < attentionRoot.Children.Count; i++)
        {
            if (attentionRoot.Children[i].IsActive)
                return (EAttentionState)(i + 1);
        }
        return EAttentionState.None;
    }

    public void PlayAnimationNotification(bool isShow)
    {
        if (_lastAttentionState == EAttentionState.None || attentionRoot.Find<ADoShowHideTween>() is not { } tween)
            return;
        if (isShow)
            tween.Show();
        else
            tween.Hide();
    }

    protected override void OnEnabled() => Call(_lastAttentionState != EAttentionState.None);

    protected override void OnDisabled() => Call(false);

    protected override void OnStarted() => SetState(_lastAttentionState, checkState: false);

    private void Call(bool isCalling) => Object.FindAbove<Widget>()?.IsCalling = isCalling;
}

/// <summary>What a badge shows.</summary>
public enum EAttentionState
{
    None,
    Simple,
    Upgrade,
    New,
    UpgradeGreen,
}
