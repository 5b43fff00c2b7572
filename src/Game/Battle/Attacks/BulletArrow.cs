using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Timing;
using Keepshore.Engine.Tweens;

namespace Keepshore.Game.Battle.Attacks;

/// <summary>
/// An arrow. After a hit, it stays until its trail has passed the point. If its target disappears, it flies to the last known place and hits nothing.
/// </summary>
public sealed class BulletArrow : BulletFly
{
    /// <summary>Distance from the aimed point at which the arrow hits, in metres. Wide targets are hit earlier.</summary>
    private const float AttackDistanceOffsetDefault = .25f;

    private Clock _clock = null!;
    private TweenSystem _tweens = null!;
    private RangeAttackSettingsDto _data;
    private Vector3 _targetPosition;
    private Vector3? _hitPoint;
    private float _lastDistanceTrail;
    private bool _isFlying;
    private Tween _hide;
    private Action? _hideShaft;

    /// <summary>The visible arrow, hidden after the hit.</summary>
    public Model? Shaft { get; init; }

    public SceneObject? Trail { get; init; }

    public void Construct(Clock clock, TweenSystem tweens) => (_clock, _tweens) = (clock, tweens);

    public override void Init(RangeAttackSettingsDto data)
    {
        (_data, _hitPoint, _lastDistanceTrail, _isFlying) = (data, null, float.MaxValue, true);
        _targetPosition = data.TargetDamage.GetTargetPoint() + data.TargetDamageOffset;
        Transform.Rotation = Transform.RotationTowards(_targetPosition - Transform.Position);
        _hide.Kill();
        Shaft?.IsEnabled = true;
        Trail?.Transform.LocalPosition = Vector3.Zero;
    }

    protected override void OnUpdate()
    {
        if (!_isFlying)
            return;
        if (_hitPoint is null)
            Fly();
        if (_hitPoint is { } place && Trail is { } trail)
            FlyTrail(trail, place);
    }

    private void Fly()
    {
        bool hasTarget = AttackHelper.IsValidAttackTarget(_data.TargetDamage);
        if (hasTarget && _data.Settings.AlwaysHit)
        {
            _targetPosition = _data.TargetDamage.GetTargetPoint() + _data.TargetDamageOffset;
            Transform.Rotation = Transform.RotationTowards(_targetPosition - Transform.Position);
        }
        // Limited, since a fast arrow would otherwise fly past its target between two steps.
        float left = Vector3.Distance(Transform.Position, _targetPosition);
        float advance = MathF.Min(left, _data.Settings.Speed * _clock.Delta);
        Transform.Position += Transform.Forward * advance;
        if (left - advance > MathF.Max(AttackDistanceOffsetDefault, hasTarget ? _data.TargetDamage.AttackDistanceOffset : 0))
            return;
        if (!hasTarget)
        {
            End();
            return;
        }
        _hitPoint = Transform.Position;
        Hit(_data);
        if (Shaft is not null && Trail is not null)
            _hide = _tweens.RealDelay(_data.Settings.BulletDestroyDelay, _hideShaft ??= () => Shaft.IsEnabled = false).TiedTo(this);
        else
            End();
    }

    private void FlyTrail(SceneObject trail, Vector3 place)
    {
        trail.Transform.Position += Transform.Forward * (_data.Settings.Speed * _clock.Delta);
        float distance = Vector3.Distance(trail.Transform.Position, place);
        if (distance > _lastDistanceTrail || distance <= AttackDistanceOffsetDefault)
            End();
        _lastDistanceTrail = distance;
    }

    private void End()
    {
        _isFlying = false;
        FlyComplete();
    }
}
