using Keepshore.Content.Clips;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Timing;

namespace Keepshore.Content.Effects;

/// <summary>Brightens the ring at the feet of a raider while he draws back, so that the player sees a blow before it lands.</summary>
internal sealed class StrikeWarning(BlobShadow feet, Colour usual) : Component
{
    private const float Growth = .45f;

    private static readonly Colour Warning = 0xFFE14A;

    private readonly float _radius = feet.Radius;
    private Clock _clock = null!;
    private float _seconds, _passed;

    public void Construct(Clock clock) => _clock = clock;

    public void Begin(Blow blow)
    {
        (_seconds, _passed) = (blow.Windup, 0);
        Show(isWarning: true);
    }

    protected override void OnUpdate()
    {
        if (_seconds == 0)
            return;
        _passed += _clock.Delta;
        if (_passed < _seconds)
            return;
        _seconds = 0;
        Show(isWarning: false);
    }

    private void Show(bool isWarning) => (feet.Ring, feet.Radius) = isWarning ? (Warning, _radius * (1 + Growth)) : (usual, _radius);
}
