using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Effects;

namespace Keepshore.Game.Characters.Hints;

/// <summary>
/// Shows brief messages, one at a time. A window or panel that opens clears the current message; the callback of a cleared message isn't
/// called.
/// </summary>
public sealed class UiHintsViewPresenter(
    GameConfig config, TweenSystem tweens, IMainPlayerProvider players, PoolController pool)
    : UiPresenter<UiHintsView>
{
    private const float CaptionSeconds = 3, ItemSeconds = 1.5f;

    private Tween _hint;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.SiblingIndex = int.MaxValue;
        HideAll();
        SignalBus.GetStream<SignalShowView>().Where(signal => signal.View != View && HasActive()).Subscribe(_ => HideInNextStep()).TiedTo(Disposables);
    }

    /// <param name="delay">Time until the hint disappears, in seconds; 0 for the default.</param>
    public void ShowSimpleHint(string caption, float delay, Action? complete)
        => PlaySimple(caption, delay == 0 ? config.hintDurationShowSeconds : delay, complete);

    /// <summary>Shows a hint that stays until it is hidden.</summary>
    public UiHintView ShowSimpleHint(string caption)
    {
        PlaySimple(caption, seconds: null, complete: null);
        return View.hintSimpleNotificationView;
    }

    public void HideSimpleHint()
    {
        if (View.hintSimpleNotificationView.IsShow())
            FadeOut(View.hintSimpleNotificationView, null);
    }

    /// <summary>Shows what is new at a building that was built or upgraded.</summary>
    public void ShowUpgradeBuilding(string name, string caption)
    {
        View.hintUpgradeBuildingView.textBuildingName.Text = name;
        View.hintUpgradeBuildingView.textCaption.Text = caption;
        Play(View.hintUpgradeBuildingView, CaptionSeconds);
    }

    public void ShowPurchaseShopItem(long amount, Picture? icon, Picture? currencyIcon)
    {
        var item = View.hintPurchasedShopItemView;
        item.textCaption.Text = $"+{amount}";
        item.icon.Picture = icon;
        item.currencyIcon.Picture = currencyIcon;
        Play(item, ItemSeconds);
    }

    public void ShowRewardFx()
    {
        if (players.PlayerMain is { } hero)
            pool.ShowEffect("Confetti", hero.Transform.Position);
    }

    public void HideAll()
    {
        foreach (var hint in View.Object.Children)
            hint.IsActive = false;
        View.Object.IsActive = false;
    }

    public bool HasActive() => View.IsShow() && View.Object.Children.Any(static hint => hint.IsActive);

    private void HideInNextStep()
    {
        _hint.Kill();
        _hint = tweens.RealDelay(0, HideAll).TiedTo(View);
    }

    private void PlaySimple(string caption, float? seconds, Action? complete)
    {
        View.hintSimpleNotificationView.textCaption.Text = caption;
        Play(View.hintSimpleNotificationView, seconds, complete);
    }

    /// <param name="seconds">Time until the hint disappears; null to keep it.</param>
    private void Play(UiHintView hint, float? seconds, Action? complete = null)
    {
        _hint.Kill();
        HideAll();
        // The player may ask or buy in a window.
        View.Object.SiblingIndex = int.MaxValue;
        Show();
        hint.Show(true);
        _hint = tweens.FadeIn(hint, hint.Body, hint.CanvasGroup, () =>
        {
            if (seconds is { } stay)
                _hint = tweens.RealDelay(stay - UiViewExtensions.FadeTime, () => FadeOut(hint, complete)).TiedTo(hint);
        });
    }

    private void FadeOut(UiHintView hint, Action? complete)
    {
        _hint.Kill();
        _hint = tweens.FadeOut(hint, hint.CanvasGroup, () =>
        {
            HideAll();
            complete?.Invoke();
        });
    }
}

/// <summary>The layer of the hints, which are its children.</summary>
public sealed class UiHintsView : UiView
{
    public required UiHintView hintSimpleNotificationView { get; init; }
    public required UiUnlockBuildingView hintUpgradeBuildingView { get; init; }

    public required UiPurchasedShopItemView hintPurchasedShopItemView { get; init; }
}

public class UiHintView : UiView
{
    public required Rect Body { get; init; }
    public Group CanvasGroup => field ??= Object.Require<Group>();
    public required Label textCaption { get; init; }
}

/// <summary>A new building or level, and what it offers.</summary>
public sealed class UiUnlockBuildingView : UiHintView
{
    public required Label textBuildingName { get; init; }
}

/// <summary>A purchased product and its amount.</summary>
public sealed class UiPurchasedShopItemView : UiHintView
{
    public required Image icon { get; init; }
    public required Image currencyIcon { get; init; }
}
