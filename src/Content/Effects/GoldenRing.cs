using Keepshore.Engine.Timing;
using Keepshore.Game.Characters;

namespace Keepshore.Content.Effects;

/// <summary>Makes the ring at the hero's feet golden while a mark will serve him, so that the player sees where it is worth standing still.</summary>
internal sealed class GoldenRing(BlobShadow feet) : Component
{
    /// <summary>Time in which the colour changes, in seconds. It keeps the ring from blinking at a mark that the hero only grazes.</summary>
    private const float ChangeTime = .06f;

    /// <summary>A dark edge makes the gold stand out on sand and planks, which have almost the same colour.</summary>
    private static readonly Colour Gold = 0xFFD52E, Edge = new(0x6B, 0x38, 0x00, 0xE0);

    private readonly (Colour Ring, Colour Edge) _usual = (feet.Ring, feet.Edge);
    private Clock _clock = null!;
    private CharacterView _hero = null!;

    /// <summary>How golden the ring is, from 0 to 1.</summary>
    private float _share;

    public void Construct(Clock clock) => (_clock, _hero) = (clock, Object.Require<CharacterView>());

    protected override void OnUpdate()
    {
        float target = _hero.WillBeServed ? 1 : 0;
        if (_share == target)
            return;
        float change = _clock.Delta / ChangeTime;
        _share = Math.Clamp(target, _share - change, _share + change);
        (feet.Ring, feet.Edge) = (Colour.Mix(_usual.Ring, Gold, _share), Colour.Mix(_usual.Edge, Edge, _share));
    }
}
