using Keepshore.Engine.Cameras;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Animation;

/// <summary>Advances the animators and raises their clips' events.</summary>
public sealed class AnimationSystem(Scene scene, CameraSystem cameras, Clock clock, Log log)
{
    /// <summary>Steps between two visibility checks of an animator. Nobody notices such a short delay.</summary>
    private const int SightInterval = 8;

    private readonly LiveSet<Animator> _animators = scene.Live<Animator>();

    public void Step()
    {
        // Counts on for each animator, so that they are not all checked in the same step.
        long turn = clock.Step;
        foreach (var animator in _animators)
        {
            // Comes first, so that even one that nobody sees yet leaves the rest pose.
            animator.Step(animator.IsInRealTime ? clock.UnscaledDelta : clock.Delta, log);
            if (turn++ % SightInterval == 0)
                animator.IsSeen = cameras.Sees(animator.Object);
        }
    }
}
