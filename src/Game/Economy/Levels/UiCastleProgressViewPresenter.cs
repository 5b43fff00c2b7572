/*
 * Keeps a panel in step with the player's level and experience. Initialize hides the view on a
 * travel level; elsewhere it ties three subscriptions to Disposables: the level picks which root
 * is visible, an experience update moves the bar and its text, and a level-up makes the label and
 * icon pulse.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Effects;

namespace Keepshore.Game.Economy.Levels;

/// <summary>Shows the player's level, and how much experience the next one needs.</summary>
public sealed class UiCastleProgressViewPresenter(GameConfig gameConfig, ISceneController sceneController, IPlayerService playerService, TweenSystem tweens)
    : UiPresenter<UiCastleProgressView>
{
    /// <summary>
    /// The bar's latest slide, kept so that the next update can stop it.
    /// </summary>
    private Tween _slide;

    public override void Initialize()
    {
        base.Initialize();
        if (sceneController.IsTravelLevel)
        {
            // Returning before the subscriptions leaves the hidden view without updates.
            Hide();
            return;
        }
        playerService.Player.Level.Subscribe(ShowLevel).TiedTo(Disposables);
        playerService.OnXpUpdate.Subscribe(ShowExperience).TiedTo(Disposables);
        playerService.OnLevelUp.Subscribe(_ => Celebrate()).TiedTo(Disposables);
    }

    private void ShowLevel(int level)
    {
        // The maximum itself counts as last: if it is 30, level 29 shows levelRoot and level 30
        // maxLevelRoot.
        bool isLast = level >= gameConfig.playerMaxLevel;
        View.levelRoot.IsActive = !isLast;
        View.maxLevelRoot.IsActive = isLast;
        View.textLevel.Text = View.textMaxLevel.Text = $"{level}";
    }

    private void ShowExperience(OnXpUpdateData experience)
    {
        var (gained, needed) = experience;
        // 30 of 120 reads "30/120" and slides to 0.25; 130 of 120 reads "130" and jumps to 1. 0 of
        // 0 counts as full, which keeps it out of the division below.
        bool isFull = gained >= needed;
        View.textProgress.Text = isFull ? $"{gained}" : $"{gained}/{needed}";
        // A slide still running would go on writing the slider over the new value.
        _slide.Kill();
        if (isFull)
            View.slider.Value = 1;
        else
            _slide = tweens.Value(View.slider.Value, (float)gained / needed, 1, value => View.slider.Value = value).TiedTo(View);
        tweens.Punch(View.punchScaleTransform, .05f, .5f).TiedTo(View);
        View.punchScaleUiHelper.DeactivateAndActivate();
    }

    private void Celebrate()
    {
        tweens.Pulsating(View.textLevel.Rect, View, 3);
        tweens.Pulsating(View.icon.Rect, View, 3);
    }
}

/// <summary>View of the player's level and the progress to the next one.</summary>
public sealed class UiCastleProgressView : UiView
{
    public required SceneObject levelRoot { get; init; }
    public required Slider slider { get; init; }
    public required Label textProgress { get; init; }
    public required Label textLevel { get; init; }
    public required Image icon { get; init; }

    /// <summary>Target of flying experience.</summary>
    public required Rect CollectPoint { get; init; }

    /// <summary>Grows briefly when the experience is updated.</summary>
    public required Rect punchScaleTransform { get; init; }

    /// <summary>Shows a star at the same time.</summary>
    public required UiHelper punchScaleUiHelper { get; init; }

    public required SceneObject maxLevelRoot { get; init; }
    public required Label textMaxLevel { get; init; }
}
