using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Battle.Islands;

/// <summary>A row of stars, lit from the left.</summary>
public sealed class UiStarsView(params IReadOnlyList<UiView> stars) : UiView
{
    private TweenSystem _tweens = null!;
    private SignalBus _signals = null!;
    private GameConfig _config = null!;
    private Tween _lighting;

    /// <summary>Delay between two stars, in seconds of real time.</summary>
    public float spawnStarsDelay { get; init; } = .5f;

    public void Construct(TweenSystem tweens, SignalBus signals, GameConfig config) => (_tweens, _signals, _config) = (tweens, signals, config);

    public void HideAllStars()
    {
        _lighting.Kill();
        foreach (var star in stars)
            star.Object.IsActive = false;
    }

    /// <param name="showAnimation">Whether the stars appear one after another with sounds. Otherwise they appear at once and silently.</param>
    public void SetStarsCount(int value, bool showAnimation)
    {
        HideAllStars();
        if (showAnimation)
        {
            _lighting = _tweens.Sequence().InRealTime().TiedTo(this);
            // The sounds rise with each star.
            _signals.Fire(new SignalPlaySoundFxResetSteps(_config.GetSoundData().soundStarShow));
        }
        foreach (var star in stars.Take(value))
        {
            if (showAnimation)
                _lighting.Call(() => Light(star)).Wait(spawnStarsDelay);
            else
                star.Object.IsActive = true;
        }
    }

    /// <summary>Lights the stars that are still dark, up to the given number.</summary>
    public void SetNextStarsActive(int value)
    {
        foreach (var star in stars.Take(value).Where(static star => !star.Object.IsActive))
            star.AnimationShow();
    }

    private void Light(UiView star)
    {
        star.AnimationShow();
        _signals.Fire(new SignalPlaySoundFx(_config.GetSoundData().soundStarShow));
    }
}
