using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>A sign that opens for a hero who comes near, and leaves the view free for all others.</summary>
/// <param name="reach">From how far it is seen.</param>
public sealed class SignForNear(float reach) : Component
{
    private const float OpenTime = .2f;

    private Clock _clock = null!;
    private TweenSystem _tweens = null!;
    private ICharactersController _characters = null!;
    private Vector3 _scale;
    private bool _isOpen;

    public void Construct(Clock clock, TweenSystem tweens, ICharactersController characters)
    {
        (_clock, _tweens, _characters, _scale) = (clock, tweens, characters, Transform.LocalScale);
        Transform.LocalScale = Vector3.Zero;
    }

    protected override void OnUpdate()
    {
        if (!_clock.Every(4) || _characters.PlayerMain is not { } hero)
            return;
        bool isNear = CharactersHelper.FlatDistance(hero.Transform.Position, Transform.Position) < reach;
        if (isNear == _isOpen)
            return;
        _isOpen = isNear;
        _tweens.Scale(this, isNear ? _scale : Vector3.Zero, OpenTime).Ease(isNear ? Eases.OutBack : Eases.InQuad).TiedTo(this);
    }
}
