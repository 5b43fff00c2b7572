using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Shows gained experience: a bar that grows, a new level, or the highest level.</summary>
public sealed class UiXpGainView : UiView
{
    private IPlayerService _players = null!;
    private GameConfig _config = null!;
    private TweenSystem _tweens = null!;

    public required SceneObject progressBarXpRoot { get; init; }
    public required SceneObject progressBarXpNextLevelRoot { get; init; }
    public required SceneObject progressBarMaxLevel { get; init; }

    /// <summary>Follows <see cref="sliderAddXp"/> after a delay, so that the gain is visible between them.</summary>
    public required Slider sliderXp { get; init; }

    public required Slider sliderAddXp { get; init; }
    public required Label textProgressXp { get; init; }

    /// <summary>Shows the level, whichever of the three bars is visible.</summary>
    public required Label textLevelXp { get; init; }

    public float showSliderDelay { get; init; } = 1.2f;
    public float sliderAnimationDuration { get; init; } = 1;

    public void Construct(IPlayerService players, GameConfig config, TweenSystem tweens) => (_players, _config, _tweens) = (players, config, tweens);

    /// <param name="hasAlready">The part of the gain that is already in the purse.</param>
    public void ShowXp(long gained, long hasAlready)
    {
        int level = _players.GetLevelByXp(out int bound);
        Show(level, Math.Max(0, _players.GetDifferenceXp() - hasAlready), gained, bound, isLast: level >= _config.playerMaxLevel);
    }

    /// <param name="before">Experience within the level before the gain.</param>
    /// <param name="bound">Experience needed for the next level.</param>
    /// <param name="isLast">Whether the highest level is reached.</param>
    /// <param name="what">Name of what is gained, if it is not obvious.</param>
    public void Show(int level, long before, long gained, int bound, bool isLast, string what = "")
    {
        Show(true);
        bool isNext = !isLast && before + gained >= bound;
        progressBarMaxLevel.IsActive = isLast;
        progressBarXpNextLevelRoot.IsActive = isNext;
        progressBarXpRoot.IsActive = !isLast && !isNext;
        textLevelXp.Text = $"{level}";
        textProgressXp.Text = gained > 0 ? $"+{gained} {what}".TrimEnd() : "";
        float whole = Math.Max(1, bound), from = before / whole, to = (before + gained) / whole;
        sliderXp.Value = sliderAddXp.Value = from;
        if (!progressBarXpRoot.IsActive)
            return;
        Grow(sliderAddXp);
        _tweens.RealDelay(showSliderDelay, () => Grow(sliderXp)).TiedTo(this);

        void Grow(Slider slider) => _tweens.Value(from, to, sliderAnimationDuration, share => slider.Value = share).InRealTime().TiedTo(this);
    }
}
