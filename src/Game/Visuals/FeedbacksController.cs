using Keepshore.Engine.Cameras;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Visuals;

/// <summary>Plays the requested feedback.</summary>
public sealed class FeedbacksController(SignalBus signals, CameraSystem cameras, IGameSettingsProvider settings, Lifetime lifetime) : IInitializable
{
    public void Initialize() => signals.GetStream<SignalPlayFeedback>().Subscribe(signal => Play(signal.Feedback)).TiedTo(lifetime);

    private void Play(Feedback? feedback)
    {
        if (feedback is null)
            return;
        if (settings.HapticOn)
            cameras.Shake(feedback.Shake, feedback.Seconds);
        if (feedback.Sound is not null)
            signals.Fire(new SignalPlaySoundFx(feedback.Sound));
    }
}

/// <summary>A sound and a shake of the camera in response to an event.</summary>
public sealed record Feedback
{
    public SoundFxData? Sound { get; init; }

    /// <summary>Initial amplitude of the camera shake, in metres.</summary>
    public float Shake { get; init; }

    /// <summary>Duration of the camera shake, in seconds.</summary>
    public float Seconds { get; init; } = .3f;
}

public readonly record struct SignalPlayFeedback(Feedback? Feedback);
