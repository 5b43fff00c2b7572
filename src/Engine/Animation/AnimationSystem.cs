using Keepshore.Engine.Cameras;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Animation;

/// <summary>Advances the animators and raises their clips' events.</summary>
public sealed class AnimationSystem(Scene scene, CameraSystem cameras, Clock clock, Log log)
{
    /// <summary>Who is out of sight is looked for once in so many steps; nobody notices so short a pause.</summary>
    private const int Patience = 4;

    private readonly LiveSet<Animator> _animators = scene.Live<Animator>();

    /// <summary>One step.</summary>
    public void Step()
    {
        long turn = clock.Step;
        foreach (var animator in _animators)
        {
            if (animator.IsSeen || turn++ % Patience == 0)
                animator.IsSeen = cameras.Sees(animator.Object);
            animator.Step(clock.Delta, log);
        }
    }
}
