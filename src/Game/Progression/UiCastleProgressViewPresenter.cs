/*
 * Recomputes the level, its texts and the bar from the total experience alone. Initialize merges
 * the streams of initial and changed currency amounts, lets through only currencies whose config
 * is marked isXp, and hands the amount to Refresh. On a travel level it hides the view and
 * subscribes to nothing.
 */
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Effects;
using R3;

namespace Keepshore.Game.Progression;

/// <summary>Shows the player's level and how much experience the next one needs.</summary>
public sealed class UiCastleProgressViewPresenter(GameConfig gameConfig, ISceneController sceneController, ICurrencyController currencyController, TweenSystem tweens)
    : UiPresenter<UiCastleProgressView>
{
    private int _level;
    private Tween _tween;

    public override void Initialize()
    {
        base.Initialize();
        if (sceneController.IsTravelLevel)
        {
            Hide();
            return;
        }
        currencyController.OnCurrencyInit.Merge(currencyController.OnCurrencyChange)
            .Where(id => gameConfig.GetCurrencyData(id) is { isXp: true }).Subscribe(id => Refresh(currencyController.GetAmount(id))).AddTo(Disposables);
        Refresh(0);
    }

    private void Refresh(long experience)
    {
        var levels = gameConfig.GetLevelsConfigData();
        int level = Math.Max(levels.GetLevelByExperience((int)experience), 1);
        bool isLast = levels.IsLastLevel(level);
        View.levelRoot.IsActive = !isLast;
        View.maxLevelRoot.IsActive = isLast;
        View.textLevel.Text = View.textMaxLevel.Text = $"{level}";
        // At least 1, because the bar's fill divides by it.
        int needed = Math.Max(levels.GetExperienceForLevel(level + 1), 1);
        // With a level that begins at 100 and a next one that needs 50, a total of 130 shows
        // 30/50.
        long gained = Math.Clamp(experience - levels.GetTotalExperienceForLevel(level), 0, needed);
        View.textProgress.Text = $"{gained}/{needed}";
        // Two running tweens would both write the slider's value.
        _tween.Kill();
        _tween = tweens.Value(View.slider.Value, (float)gained / needed, .3f, value => View.slider.Value = value).TiedTo(View);
        // _level is 0 until the first Refresh has run, so that one never pulses.
        if (_level > 0 && level > _level)
            tweens.Pulsating(View.punchScaleTransform, View, 3);
        _level = level;
    }
}
