using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Shows the number of the island and the stars during a battle, and the countdown while the hero has no soldiers.</summary>
public sealed class UiLevelNumberViewPresenter(ISceneController scenes, IProgressBattleController progress, DefeatCountdown countdown, TweenSystem tweens)
    : UiPresenter<UiLevelNumberView>
{
    private Tween _beat;
    private Tween _defeatTimerTween;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = scenes.IsTravelLevel;
        if (!scenes.IsTravelLevel)
            return;
        HideDefeatTimer();
        UpdateLocalization();
        View.starsView.HideAllStars();
        Localization.OnChangeLanguage.Subscribe(_ => UpdateLocalization()).TiedTo(Disposables);
        progress.OnUpdateStarsCount.Subscribe(View.starsView.SetNextStarsActive).TiedTo(Disposables);
        countdown.OnChange.Subscribe(ShowDefeatTimer).TiedTo(Disposables);
    }

    /// <param name="time">Duration of the countdown, in seconds; 0 hides it.</param>
    private void ShowDefeatTimer(float time)
    {
        HideDefeatTimer();
        if (time <= 0)
            return;
        View.defeatTimerRoot.IsActive = true;
        _beat = tweens.Punch(View.textDefeatTimer, .1f, 1, vibrato: 1).Loop().TiedTo(View);
        _defeatTimerTween = tweens.Value(time, 0, time, left => View.textDefeatTimer.Text = $"{MathF.Ceiling(left)}").Ease(Eases.Linear).TiedTo(View);
    }

    private void HideDefeatTimer()
    {
        _beat.Kill();
        _defeatTimerTween.Kill();
        View.defeatTimerRoot.IsActive = false;
    }

    private void UpdateLocalization() => View.textLevel.Text = $"{Translate("general_level_enemy")} {scenes.LastLevelIndex + 1}";
}

/// <summary>The panel at the top of the screen during a battle.</summary>
public sealed class UiLevelNumberView : UiView
{
    public required Label textLevel { get; init; }

    /// <summary>Holds the countdown to defeat.</summary>
    public required SceneObject defeatTimerRoot { get; init; }

    public required Label textDefeatTimer { get; init; }

    public required UiStarsView starsView { get; init; }
}
