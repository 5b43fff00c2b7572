using Keepshore.Engine.Navigation;

namespace Keepshore.Game.Characters.Harvest;

/// <summary>
/// Keeps the hero from standing inside trees and rocks. It pushes him out gently and never blocks him, so that he can't be
/// trapped in a wood.
/// </summary>
public sealed class ResourceClearance(Scene scene, IMainPlayerProvider players, Clock clock) : ITickable
{
    /// <summary>Speed of the push, in metres per second for each metre that the hero stands too close.</summary>
    private const float PushRate = 14;

    private readonly LiveSet<InteractiveObject> _resources = scene.Live<InteractiveObject>();

    public void Tick()
    {
        if (players.PlayerMain?.Object.Get<Agent>() is not { } agent)
            return;
        var position = agent.Transform.Position;
        var push = Vector3.Zero;
        foreach (var resource in _resources)
        {
            if (resource.Clearance <= 0 || !resource.CanCollect)
                continue;
            var offset = position - resource.Transform.Position;
            offset.Y = 0;
            float distance = offset.Length();
            if (distance < resource.Clearance && distance > 1e-3f)
                push += offset * ((resource.Clearance - distance) / distance);
        }
        if (push != Vector3.Zero)
            agent.Walk(push * MathF.Min(1, PushRate * clock.Delta), minDistance: .002f);
    }
}
