using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Signals;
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
