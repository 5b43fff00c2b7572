using System.Diagnostics;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Debug;

/// <summary>Shows over the running game which offer or event led to each advert, and the seconds until the one that an inactive player gets.</summary>
public sealed class UiDebugAdIndicationView : UiView
{
    private const float PlaceDuration = 2;

    private IInputProvider _input = null!;
    private Tween _hiding;
    private int? _secondsLeft;

    /// <summary>Visible for a moment when an advert is shown.</summary>
    public required SceneObject imageAdIndicator;

    /// <summary>Id of the offer or event that led to the advert.</summary>
    public required Label textAdEventName;

    /// <summary>Visible while the player is active.</summary>
    public required SceneObject imageActivityIndicator;

    /// <summary>Visible while the player is inactive.</summary>
    public required SceneObject imageInActivityIndicator;
    public required Label textInputInactivity;

    public void Construct(IAdController adverts, IInputProvider input, TweenSystem tweens)
    {
        _input = input;
        imageAdIndicator.IsActive = imageInActivityIndicator.IsActive = false;
        adverts.OnShowInterstitial.Merge(adverts.OnShowReward).Subscribe(place =>
        {
            textAdEventName.Text = place;
            imageAdIndicator.IsActive = true;
            _hiding.Kill();
            _hiding = tweens.RealDelay(PlaceDuration, () => imageAdIndicator.IsActive = false).TiedTo(this);
        }).TiedTo(this);
    }

    protected override void OnUpdate()
    {
        int? secondsLeft = _input.EventInactivityTween is null ? null : (int)_input.ProgressInactivity;
        if (secondsLeft == _secondsLeft)
            return;
        _secondsLeft = secondsLeft;
        imageActivityIndicator.IsActive = secondsLeft is null;
        imageInActivityIndicator.IsActive = secondsLeft is not null;
        textInputInactivity.Text = $"rests, advert in {secondsLeft}";
    }
}

/// <summary>Covers the area that a banner advert would cover.</summary>
public sealed class UiBannerDebug : UiView;

/// <summary>Shows the number of frames per second.</summary>
public sealed class UiFrameRateView : UiView
{
    private CanvasSystem _canvases = null!;
    private long _startTime;
    private int _firstFrame;

    public required Label text;

    public void Construct(CanvasSystem canvases) => _canvases = canvases;

    protected override void OnEnabled() => StartCounting();

    protected override void OnUpdate()
    {
        // Uses real time, because the game's clock runs slower on a machine that is too slow.
        double passed = Stopwatch.GetElapsedTime(_startTime).TotalSeconds;
        if (passed < 1)
            return;
        text.Text = $"{(_canvases.Frame - _firstFrame) / passed:0} FPS";
        StartCounting();
    }

    private void StartCounting() => (_startTime, _firstFrame) = (Stopwatch.GetTimestamp(), _canvases.Frame);
}
