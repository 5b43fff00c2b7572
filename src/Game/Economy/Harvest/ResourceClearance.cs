using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Economy.Harvest;

/// <summary>Keeps the hero from standing inside trees and rocks. He is eased out, never stopped, so that no wood can shut him in.</summary>
public sealed class ResourceClearance(Scene scene, IMainPlayerProvider players, Clock clock) : ITickable
{
    /// <summary>The part of the way out that he is moved in a second.</summary>
    private const float Firmness = 14;

    private readonly LiveSet<InteractiveObject> _resources = scene.Live<InteractiveObject>();

    public void Tick()
    {
        if (players.PlayerMain?.Object.Get<Agent>() is not { } agent)
            return;
        var place = agent.Transform.Position;
        var push = Vector3.Zero;
        foreach (var resource in _resources)
        {
            if (resource.Clearance <= 0 || !resource.CanCollect)
                continue;
            var way = place - resource.Transform.Position;
            way.Y = 0;
            float distance = way.Length();
            if (distance < resource.Clearance && distance > 1e-3f)
                push += way * ((resource.Clearance - distance) / distance);
        }
        if (push != Vector3.Zero)
            agent.Walk(push * MathF.Min(1, Firmness * clock.Delta), least: .002f);
    }
}
