using Keepshore.Engine.Canvases;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Economy.Harvest;

/// <summary>The ring that fills while somebody gathers. It pops up, and shrinks away when it is full.</summary>
public sealed class UiInteractView : AProgressView
{
    private const float Seconds = .2f;

    private TweenSystem? _tweens;
    private Tween _tween;

    public required Image imageProgress;

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    public override void SetActive(bool isActive)
    {
        // A ring that is shown again must not be taken away by the hiding before.
        _tween.Kill();
        if (_tweens is null || !isActive && !Object.IsActiveInScene)
        {
            Object.IsActive = isActive;
            return;
        }
        if (isActive)
        {
            Object.IsActive = true;
            Transform.LocalScale = new(.01f);
        }
        _tween = _tweens.Scale(this, isActive ? 1 : .01f, Seconds).Ease(isActive ? Eases.OutBack : Eases.InQuad);
        if (!isActive)
            _tween.Then(() => Object.IsActive = false);
    }

    public override void SetProgress(float value) => imageProgress.FillAmount = value;
}
