using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>The button at home that opens the hero's window. It appears with the first unlocked feature of the window.</summary>
public sealed class UiInventoryButtonViewPresenter(
    ISceneController scenes, IFeatureUnlockController features, FeatureNews news, UiCharacterUpgradeViewPresenter window, IUiIndicatorService backlights,
    IUiAccentHandViewPresenter hand, TweenSystem tweens, Clock clock) : UiPresenter<UiInventoryButtonView>
{
    private Tween _accent;

    public override void Initialize()
    {
        base.Initialize();
        View.button.Object.IsActive = false;
        if (scenes.IsTravelLevel)
            return;
        backlights.Register("CharacterUpgrade", View.backlight);
        View.button.Clicked.Subscribe(_ => OpenWindow()).TiedTo(Disposables);
        SignalBus.GetStream<SignalLevelStart>().Subscribe(_ => LevelStart()).TiedTo(Disposables);
        Observable.Interval(TimeSpan.FromSeconds(1), clock.RealTimers).Where(_ => View.button.Object.IsActiveInScene)
            .Subscribe(_ => View.attentionState.SetState(window.HasAttention() ? EAttentionState.Simple : EAttentionState.None)).TiedTo(Disposables);
    }

    /// <summary>
    /// Starts or stops the pulse of the button and the glow of all highlighted buttons, which lead the player to the lesson that a goal asks for.
    /// </summary>
    public void PlayAccentAnimation(bool value)
    {
        backlights.ShowActive(value);
        if (_accent.IsRunning == value)
            return;
        _accent.Kill();
        View.button.Transform.LocalScale = Vector3.One;
        if (value)
            _accent = tweens.Pulsating(View.button.Rect, View, int.MaxValue);
    }

    /// <summary>After the news about a feature, the hand leads to its tab.</summary>
    private void OpenWindow()
    {
        if (!hand.TryPress(View.place))
            window.Open();
    }

    private void LevelStart()
    {
        foreach (var feature in OcCharacterUpgrade.UpgradeCharacterFeatures)
            features.OnUnlock(feature).Subscribe(unlock => Present(feature, unlock)).TiedTo(Disposables);
        ShowButton();
    }

    private void ShowButton() => View.button.Object.IsActive = OcCharacterUpgrade.UpgradeCharacterFeatures.Any(features.IsFeatureActive);

    private void Present(EFeatureUnlockType feature, FeatureUnlockData unlock)
        => news.Present(feature, unlock, View.place, ShowButton, () => window.Open(feature), window.OnShow);
}

public sealed class UiInventoryButtonView : UiView
{
    public required Button button { get; init; }

    /// <summary>The place of the button, even before it appears.</summary>
    public required Rect place { get; init; }

    public required AttentionState attentionState { get; init; }

    /// <summary>Glows while the player can buy the lesson that a goal asks for.</summary>
    public required UiTutorialBacklightIndicatorView backlight { get; init; }
}
