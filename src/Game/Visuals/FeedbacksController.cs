using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Sounds;
using R3;

namespace Keepshore.Game.Visuals;

/// <summary>Lets the player see and hear the answers that others ask for.</summary>
public sealed class FeedbacksController(SignalBus signals, CameraSystem cameras, IGameSettingsProvider settings, Lifetime lifetime) : IInitializable
{
    public void Initialize() => signals.GetStream<SignalPlayFeedback>().Subscribe(signal => Play(signal.Feedback)).TiedTo(lifetime);

    private void Play(FeedbackPlayer? feedback)
    {
        if (feedback is null)
            return;
        if (settings.HapticOn)
            cameras.Shake(feedback.Shake, feedback.Seconds);
        if (feedback.Sound is not null)
            signals.Fire(new SignalPlaySoundFx(feedback.Sound));
    }
}

/// <summary>A small answer to what the player did or what happened to him. It can be given several times at once.</summary>
public sealed record FeedbackPlayer
{
    public SoundFxData? Sound { get; init; }

    /// <summary>How far the picture shakes at first, in units of the world.</summary>
    public float Shake { get; init; }

    /// <summary>Until the picture is quiet again.</summary>
    public float Seconds { get; init; } = .3f;
}

public readonly record struct SignalPlayFeedback(FeedbackPlayer? Feedback);
