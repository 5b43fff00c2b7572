using Keepshore.Engine.Solids;

namespace Keepshore.Game.Characters.Attacks;

/// <summary>
/// An arrow. After a hit, it sticks for a moment, in which its trail runs into it. It disappears with its target.
/// </summary>
public sealed class BulletArrow : BulletFly
{
    /// <summary>Distance from the arrow's middle to the end of its trail, in metres.</summary>
    public const float TrailLength = 1.8f;

    /// <summary>Distance from the aimed point at which the arrow hits, in metres. Wide targets are hit earlier.</summary>
    private const float AttackDistanceOffsetDefault = .25f;

    private Clock _clock = null!;
    private TweenSystem _tweens = null!;
    private RangeAttackSettingsDto _data;
    private Vector3 _targetPosition;

    /// <summary>Where the arrow sticks; null while it flies.</summary>
    private Vector3? _hitPoint;

    /// <summary>Distance from the end of the trail to that point, in metres.</summary>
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
        _data = data;
        _lastDistanceTrail = TrailLength;
        _hitPoint = null;
        _isFlying = true;
        _targetPosition = data.TargetDamage.GetTargetPoint() + data.TargetDamageOffset;
        Transform.Rotation = Transform.RotationTowards(_targetPosition - Transform.Position);
        _hide.Kill();
        Shaft?.IsEnabled = true;
        Trail?.Transform.LocalScale = Vector3.One;
    }

    protected override void OnUpdate()
    {
        if (!_isFlying)
            return;
        if (_hitPoint is null)
            Fly();
        else
            ShortenTrail();
    }

    private void Fly()
    {
        if (!AttackHelper.IsValidAttackTarget(_data.TargetDamage))
        {
            End();
            return;
        }
        if (_data.Settings.AlwaysHit)
        {
            _targetPosition = _data.TargetDamage.GetTargetPoint() + _data.TargetDamageOffset;
            Transform.Rotation = Transform.RotationTowards(_targetPosition - Transform.Position);
        }
        // Limited, since a fast arrow would otherwise fly past its target between two steps.
        float left = Vector3.Distance(Transform.Position, _targetPosition);
        float advance = MathF.Min(left, _data.Settings.Speed * _clock.Delta);
        Transform.Position += Transform.Forward * advance;
        if (left - advance > MathF.Max(AttackDistanceOffsetDefault, _data.TargetDamage.AttackDistanceOffset))
            return;
        _hitPoint = Transform.Position;
        Hit(_data);
        if (Shaft is not null && Trail is not null)
            _hide = _tweens.RealDelay(_data.Settings.BulletDestroyDelay, _hideShaft ??= () => Shaft.IsEnabled = false).TiedTo(this);
        else
            End();
    }

    private void ShortenTrail()
    {
        _lastDistanceTrail -= _data.Settings.Speed * _clock.Delta;
        if (_lastDistanceTrail > 0)
            Trail!.Transform.LocalScale = new Vector3(1, 1, _lastDistanceTrail / TrailLength);
        else
            End();
    }

    private void End()
    {
        _isFlying = false;
        FlyComplete();
    }
}
