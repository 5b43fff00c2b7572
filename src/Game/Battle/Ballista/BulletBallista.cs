using Keepshore.Game.Characters.Attacks;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>A heavy bolt that flies in a high curve.</summary>
public sealed class BulletBallista : BulletFly
{
    /// <summary>Minimum speed, in metres per second. A speed curve that reaches 0 would otherwise stop the bolt in the air.</summary>
    private const float MinSpeed = .01f;

    private Clock _clock = null!;
    private RangeAttackSettingsDto _data;
    private Vector3 _startPosition;
    private Vector3 _targetPosition;
    private float _currentDistance;
    private bool _isFlying;

    public void Construct(Clock clock) => _clock = clock;

    public override void Init(RangeAttackSettingsDto data)
    {
        _data = data;
        _startPosition = Transform.Position;
        _currentDistance = 0;
        _isFlying = true;
        _targetPosition = data.TargetDamage.GetTargetPoint() + data.TargetDamageOffset;
    }

    /// <summary>Returns the position of a bolt after a share of its flight, from 0 to 1.</summary>
    /// <param name="curve">Height above the straight line, as a share of its length.</param>
    internal static Vector3 PointAt(Vector3 from, Vector3 to, Ease curve, float share)
        => Vector3.Lerp(from, to, share) + new Vector3(0, Vector3.Distance(from, to) * curve(share), 0);

    protected override void OnUpdate()
    {
        if (!_isFlying)
            return;
        if (_data.Settings.AlwaysHit && AttackHelper.IsValidAttackTarget(_data.TargetDamage))
            _targetPosition = _data.TargetDamage.GetTargetPoint() + _data.TargetDamageOffset;
        float distance = Vector3.Distance(_startPosition, _targetPosition);
        if (_currentDistance >= distance)
        {
            _isFlying = false;
            Hit(_data);
            FlyComplete();
            return;
        }
        float speed = _data.Settings.SpeedAnimationCurve(_currentDistance / distance) * _data.Settings.Speed;
        _currentDistance = MathF.Min(distance, _currentDistance + MathF.Max(MinSpeed, speed) * _clock.Delta);
        var next = PointAt(_startPosition, _targetPosition, _data.Settings.AnimationCurve, _currentDistance / distance);
        var offset = next - Transform.Position;
        if (offset.LengthSquared() > 1e-10f)
            Transform.Rotation = Transform.RotationTowards(offset);
        Transform.Position = next;
    }
}
