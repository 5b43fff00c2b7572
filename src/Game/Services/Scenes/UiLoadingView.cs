using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Services.Scenes;

/// <summary>Covers the screen until the first level of a run is ready.</summary>
public sealed class UiLoadingView : UiView
{
    public required Button buttonSupport;
}

/// <summary>Clouds that close over one level and open over the next.</summary>
public sealed class UiLoadingClouds : UiView
{
    /// <summary>Triggers of the clouds' animator.</summary>
    public const string Closes = "cloudsOn", Opens = "cloudsOff";

    private const string ClosingClip = "LoadingCloudsCloudsOn";

    public required Animator cloudAnimator;

    /// <summary>Contains the text about the destination.</summary>
    public required SceneObject loadingIndicator;

    public required SceneObject textOutward, textHomeward;

    private TweenSystem _tweens = null!;
    private Tween _opening;

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    /// <param name="isHomeward">Whether the player sails home.</param>
    /// <returns>Time until the clouds cover everything, in seconds.</returns>
    public float Close(bool isHomeward)
    {
        _opening.Kill();
        Show(true);
        loadingIndicator.IsActive = true;
        textHomeward.IsActive = isHomeward;
        textOutward.IsActive = !isHomeward;
        cloudAnimator.SetTrigger(Closes);
        return cloudAnimator.LengthOf(ClosingClip);
    }

    public void Open()
    {
        loadingIndicator.IsActive = false;
        cloudAnimator.SetTrigger(Opens);
        // Opening takes as long as closing.
        _opening = _tweens.RealDelay(cloudAnimator.LengthOf(ClosingClip), () => Show(false)).TiedTo(this);
    }
}
