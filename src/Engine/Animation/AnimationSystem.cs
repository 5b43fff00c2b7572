using Keepshore.Engine.Cameras;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Animation;

/// <summary>Advances the animators and raises their clips' events.</summary>
public sealed class AnimationSystem(Scene scene, CameraSystem cameras, Clock clock, Log log)
{
    private readonly LiveSet<Animator> _animators = scene.Live<Animator>();

    /// <summary>One step.</summary>
    public void Step()
    {
        foreach (var animator in _animators)
        {
            animator.IsSeen = cameras.Sees(animator.Object);
            animator.Step(clock.Delta, log);
        }
    }
}
