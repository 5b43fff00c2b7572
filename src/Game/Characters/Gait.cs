using System.Numerics;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters;

/// <summary>Tells an animator how fast its object walks, whoever moves it.</summary>
public sealed class Gait : Component
{
    /// <summary>A step to one side of a second's sixtieth must not make the legs stop.</summary>
    private const float Smoothing = .25f;

    private Animator? _animator;
    private Agent? _agent;
    private Vector3 _last;
    private float _speed;

    protected override void OnEnabled()
    {
        _animator = Object.Find<Animator>();
        _agent = Object.Get<Agent>();
        _last = Transform.Position;
    }

    protected override void OnUpdate()
    {
        var way = (Transform.Position - _last) with { Y = 0 };
        _last = Transform.Position;
        float full = (_agent?.Speed ?? 1) * Engine.Loop.Clock.StepLength;
        _speed += (MathF.Min(1, way.Length() / full) - _speed) * Smoothing;
        _animator?.SetNumber(CharacterMotions.Speed, _speed);
    }
}
