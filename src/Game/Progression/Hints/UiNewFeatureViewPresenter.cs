using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Progression.Hints;

/// <summary>Presents a feature that the player has just unlocked.</summary>
public interface IUiNewFeatureViewPresenter
{
    /// <param name="target">The button that opens the feature.</param>
    /// <param name="captionKey">Key of the feature's name. With "_text" at its end, it is that of the line below, which tells what the feature is for.</param>
    /// <param name="showFlyAnimation">Whether the icon flies to the button at the end.</param>
    /// <param name="close">Called when the window is gone and the icon has arrived.</param>
    void Open(Rect target, Picture? icon, string captionKey, bool showFlyAnimation, Action? close);
}

/// <inheritdoc cref="IUiNewFeatureViewPresenter"/>
public sealed class UiNewFeatureViewPresenter(GameConfig gameConfig, IGameDataController data, FreeMoment moment, TweenSystem tweens)
    : UiPresenter<UiNewFeatureView>, IUiNewFeatureViewPresenter
{
    /// <summary>Features to present, the current one first. One building may unlock two.</summary>
    private readonly Queue<Feature> _features = [];
    private bool _isClosing;

    /// <summary>A new level comes first.</summary>
    private bool CanPresent => moment.IsNow && data.CurrentGameData.LevelUpRaw.Count == 0;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close, View.buttonClose);
    }

    public void Open(Rect target, Picture? icon, string captionKey, bool showFlyAnimation, Action? close)
    {
        _features.Enqueue(new Feature(target, icon, captionKey, showFlyAnimation, close));
        if (_features.Count == 1)
            ShowNext();
    }

    private void ShowNext() => tweens.RealDelay(gameConfig.delayShowNewFeature, () => tweens.When(() => CanPresent, Present).TiedTo(View)).TiedTo(View);

    private void Present()
    {
        var feature = _features.Peek();
        _isClosing = false;
        View.icon.Picture = feature.Icon;
        View.caption.Text = Translate(feature.CaptionKey);
        View.description.Text = Translate($"{feature.CaptionKey}_text");
        View.OpenInFront(this);
        SignalBus.Fire(new SignalPlaySoundFx(gameConfig.GetSoundData().soundUnlockFeature));
    }

    private void Close()
    {
        if (_isClosing)
            return;
        _isClosing = true;
        if (_features.Peek() is { Flies: true, Target.Value: { } target })
            Fly(target);
        else
            View.HideAnimation(this, End);
    }

    private void Fly(Rect target)
    {
        var item = View.itemNewFeatureRectTransform;
        var start = item.Transform.LocalPosition;
        ShowRest(false);
        tweens.Sequence().InRealTime().TiedTo(View)
            .Append(tweens.Move(item, target.Centre, View.durationFlyToMagnetInventor).Ease(Eases.InOutSine))
            .Join(tweens.Scale(item, View.flyTargetScale, View.durationFlyToMagnetInventor))
            .Then(() =>
            {
                Hide();
                item.Transform.LocalPosition = start;
                item.Transform.LocalScale = Vector3.One;
                ShowRest(true);
                End();
            });
    }

    private void ShowRest(bool isShown)
    {
        foreach (var thing in View.hiddenRoots)
            thing.IsActive = isShown;
    }

    private void End()
    {
        _features.Dequeue().Close?.Invoke();
        if (_features.Count > 0)
            ShowNext();
    }

    private sealed record Feature(Link<Rect> Target, Picture? Icon, string CaptionKey, bool Flies, Action? Close);
}

public sealed class UiNewFeatureView : UiViewCanvasGroup
{
    public required Image icon { get; init; }
    public required Label caption { get; init; }

    /// <summary>Tells what the feature is for.</summary>
    public required Label description { get; init; }

    public required Button buttonClose { get; init; }

    /// <summary>The part that flies to the button of the feature.</summary>
    public required Rect itemNewFeatureRectTransform { get; init; }

    /// <summary>Everything that doesn't fly.</summary>
    public required SceneObject[] hiddenRoots { get; init; }

    /// <summary>Duration of the flight to the button, in seconds.</summary>
    public float durationFlyToMagnetInventor { get; init; } = 1;

    public float flyTargetScale { get; init; } = .5f;
}
