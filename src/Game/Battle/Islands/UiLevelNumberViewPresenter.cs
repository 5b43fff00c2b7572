using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// Shows the number of the island, the stars and the player's coins and tickets during a battle, and the countdown while the hero has no soldiers.
/// </summary>
public sealed class UiLevelNumberViewPresenter(
    ISceneController scenes, IProgressBattleController progress, ICurrencyController purse, LastStandTime lastStand, TweenSystem tweens)
    : UiPresenter<UiLevelNumberView>
{
    /// <summary>
    /// Time in which the countdown climbs from the last number to its full value, in seconds. This shows the player what each fallen raider brings him.
    /// </summary>
    private const float ClimbTime = .5f;

    private Tween _beat;
    private Tween _swelling;
    private Tween _defeatTimerTween;

    /// <summary>The seconds that the player saw last.</summary>
    private float _shown;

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
        Observable.Merge(purse.OnCurrencyInit, purse.OnCurrencyChange, progress.OnCollect).Where(static id => id == GameConfig.REGULAR_COINS)
            .Subscribe(_ => ShowCoins()).TiedTo(Disposables);
        purse.OnCurrencyInit.Merge(purse.OnCurrencyChange).Where(id => id == purse.GetTicketCurrencyData()?.Id)
            .Subscribe(id => View.textTickets.Text = purse.GetAmount(id).ToFormatNumber()).TiedTo(Disposables);
        lastStand.OnChange.Subscribe(ShowDefeatTimer).TiedTo(Disposables);
    }

    /// <summary>Shows how many coins the player has, and how many of them he has gathered on the island.</summary>
    private void ShowCoins()
    {
        string amount = purse.GetAmount(GameConfig.REGULAR_COINS).ToFormatNumber();
        long gathered = progress.GetCollectedResources().GetValueOrDefault(GameConfig.REGULAR_COINS);
        View.textCoins.Text = gathered > 0 ? $"{amount} (+{gathered.ToFormatNumber()})" : amount;
    }

    /// <param name="time">Duration of the countdown, in seconds; 0 hides it.</param>
    private void ShowDefeatTimer(float time)
    {
        HideDefeatTimer();
        if (time <= 0)
            return;
        View.defeatTimerRoot.IsActive = true;
        _beat = tweens.Punch(View.textDefeatTimer, .1f, 1, vibrato: 1).InRealTime().Loop().TiedTo(View);
        _swelling = tweens.Punch(View.defeatTimerBadge, .35f, ClimbTime, vibrato: 1).InRealTime().TiedTo(View);
        float from = _shown;
        _defeatTimerTween = tweens.Value(time, 0, time, left =>
        {
            _shown = MathF.Min(left, from + (time - left) / ClimbTime * time);
            View.textDefeatTimer.Text = $"{MathF.Ceiling(_shown)}";
        }).Ease(Eases.Linear).InRealTime().TiedTo(View);
    }

    private void HideDefeatTimer()
    {
        _beat.Kill();
        _swelling.Complete();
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

    /// <summary>Swells when the time starts again.</summary>
    public required SceneObject defeatTimerBadge { get; init; }

    public required Label textDefeatTimer { get; init; }

    public required Label textCoins { get; init; }

    /// <summary>Tickets pay for help on the island.</summary>
    public required Label textTickets { get; init; }

    public required UiStarsView starsView { get; init; }
}
