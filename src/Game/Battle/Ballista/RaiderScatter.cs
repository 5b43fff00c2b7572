using Keepshore.Game.Characters;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>Makes raiders near a hit of the ballista run apart, so that the next shot hits fewer of them.</summary>
public sealed class RaiderScatter(BallistaShots shots, ICharactersController characters, CharactersHelper helper, Lifetime lifetime) : IInitializable
{
    /// <summary>Maximum distance from the hit at which raiders react, in metres.</summary>
    private const float ReactionDistance = 8;

    /// <summary>Distance that they run, in metres.</summary>
    private const float RunDistance = 4.5f;

    public void Initialize() => shots.OnHit.Subscribe(Scatter).TiedTo(lifetime);

    private void Scatter(Vector3 hit)
    {
        foreach (var raider in characters.Enemies)
        {
            var direction = (raider.Transform.Position - hit) with { Y = 0 };
            if (raider.IsDeath || raider.IsTowerCharacter || direction.Length() > ReactionDistance)
                continue;
            direction = direction.LengthSquared() > .01f ? Vector3.Normalize(direction) : raider.Transform.Forward;
            if (helper.HasPositionOnNavMesh(raider.Transform.Position + direction * RunDistance, out var cover))
                raider.Blackboard.Cover.Value = cover;
        }
    }
}
