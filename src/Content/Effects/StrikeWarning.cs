using Keepshore.Content.Clips;
using Keepshore.Engine.Timing;

namespace Keepshore.Content.Effects;

/// <summary>Makes the ring at the feet of a raider brighter and larger until his blow lands, so that the player sees it coming.</summary>
internal sealed class StrikeWarning(BlobShadow feet, Colour usualColour) : Component
{
    private const float Growth = .45f;

    private static readonly Colour Warning = 0xFFE14A;

    private readonly float _usualRadius = feet.Radius;
    private Clock _clock = null!;
    private float _windup, _passed;

    public void Construct(Clock clock) => _clock = clock;

    public void Begin(Blow blow)
    {
        (_windup, _passed) = (blow.Windup, 0);
        Show(isWarning: true);
    }

    protected override void OnUpdate()
    {
        if (_windup == 0)
            return;
        _passed += _clock.Delta;
        if (_passed < _windup)
            return;
        _windup = 0;
        Show(isWarning: false);
    }

    private void Show(bool isWarning) => (feet.Ring, feet.Radius) = isWarning ? (Warning, _usualRadius * (1 + Growth)) : (usualColour, _usualRadius);
}
