using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Shows how far a gain brings the player in his level: a bar that grows, a new level, or that there is none above.</summary>
public sealed class UiXpGainView : UiView
{
    private IPlayerService _players = null!;
    private GameConfig _config = null!;
    private TweenSystem _tweens = null!;

    public required SceneObject progressBarXpRoot { get; init; }

    public required SceneObject progressBarXpNextLevelRoot { get; init; }

    public required SceneObject progressBarMaxLevel { get; init; }

    /// <summary>Follows the other one a little later.</summary>
    public required Slider sliderXp { get; init; }

    public required Slider sliderAddXp { get; init; }

    public required Label textProgressXp { get; init; }

    /// <summary>The level itself, whichever of the three is seen.</summary>
    public required Label textLevelXp { get; init; }

    public float showSliderDelay { get; init; } = 1.2f;

    public float sliderAnimationDuration { get; init; } = 1;

    public void Construct(IPlayerService players, GameConfig config, TweenSystem tweens) => (_players, _config, _tweens) = (players, config, tweens);

    /// <param name="hasAlready">The part of it that the player has already.</param>
    public void ShowXp(long gained, long hasAlready)
    {
        int level = _players.GetLevelByXp(out int bound);
        Show(level, Math.Max(0, _players.GetDifferenceXp() - hasAlready), gained, bound, isLast: level >= _config.playerMaxLevel);
    }

    /// <param name="before">Of the level, when the gain comes.</param>
    /// <param name="bound">What the next level takes.</param>
    /// <param name="isLast">There is no next level.</param>
    /// <param name="what">Names what is gained, where that is not plain.</param>
    public void Show(int level, long before, long gained, int bound, bool isLast, string what = "")
    {
        Show(true);
        bool isNext = !isLast && before + gained >= bound;
        (progressBarMaxLevel.IsActive, progressBarXpNextLevelRoot.IsActive, progressBarXpRoot.IsActive) = (isLast, isNext, !isLast && !isNext);
        textLevelXp.Text = $"{level}";
        textProgressXp.Text = gained > 0 ? $"+{gained} {what}".TrimEnd() : "";
        float whole = Math.Max(1, bound), from = before / whole, to = (before + gained) / whole;
        sliderXp.Value = sliderAddXp.Value = from;
        if (!progressBarXpRoot.IsActive)
            return;
        Grow(sliderAddXp);
        _tweens.GameDelay(showSliderDelay, () => Grow(sliderXp)).TiedTo(this);

        void Grow(Slider slider) => _tweens.Value(from, to, sliderAnimationDuration, share => slider.Value = share).TiedTo(this);
    }
}
