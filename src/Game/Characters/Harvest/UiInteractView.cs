using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters.Harvest;

/// <summary>A progress ring over an object. It pops up at the start and shrinks away at the end.</summary>
public sealed class UiInteractView : AProgressView
{
    private const float ScaleTime = .2f;

    private TweenSystem? _tweens;
    private Tween _tween;

    public required Image imageProgress;

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    public override void SetActive(bool isActive)
    {
        // Otherwise the end of an earlier hide animation would hide the ring again.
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
        _tween = _tweens.Scale(this, isActive ? 1 : .01f, ScaleTime).Ease(isActive ? Eases.OutBack : Eases.InQuad);
        if (!isActive)
            _tween.Then(() => Object.IsActive = false);
    }

    protected override void OnProgress(float value) => imageProgress.FillAmount = value;
}
