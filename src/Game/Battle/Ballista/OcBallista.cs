using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Visuals;
using R3;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>A ballista that the hero can man: where he stands, what he sees from there, and the parts of its model.</summary>
public sealed class OcBallista : Role<OcBallista, BallistaComponent>
{
    /// <summary>Names of the parts: what turns towards the target, what bears the next bolt, and where it begins to fly.</summary>
    public const string RootRotate = "RootRotate", BombContainer = "bombContainer", SpawnPoint = "BulletSpawnPoint";

    private readonly Subject<Unit> _onRelease = new();
    private Log _log = null!;
    private SceneObject? _turning;

    /// <summary>Where the hero stands to man it.</summary>
    public required TriggerZone ActivateTriggerZone { get; init; }

    public required VirtualCamera Camera { get; init; }

    /// <summary>What it follows, so that the target is always in the picture, and the ballista too when that is near.</summary>
    public required SceneObject Sight { get; init; }

    public required BallistaTargetIndicator TargetIndicator { get; init; }

    /// <summary>Stays where a shot was aimed until the bolt is there.</summary>
    public required Template<BallistaTargetIndicator> Goal { get; init; }

    public required TrajectoryLine Trajectory { get; init; }

    /// <summary>Tells there when it can be used again.</summary>
    public required UiCanvasMachineView CanvasInfo { get; init; }

    /// <summary>Shows after a run how it grows.</summary>
    public required UiXpGainView LevelView { get; init; }

    /// <summary>The share of the way to its target that it turns in a second.</summary>
    public float SpeedBallistaRotate { get; init; } = 20;

    /// <summary>In metres a second.</summary>
    public float SpeedTargetMove { get; init; } = 20;

    /// <summary>Seconds from one shot to the next.</summary>
    public float AttackButtonReActivateDuration { get; init; } = 2;

    public FeedbackPlayer? FeedbackShot { get; init; }

    public FeedbackPlayer? FeedbackBulletHit { get; init; }

    /// <summary>In one run.</summary>
    public int BulletCount { get; private set; }

    public int Damage { get; private set; }

    /// <summary>None while it is not built.</summary>
    public RangeAttackSettings? Weapon { get; private set; }

    public BuildingView Building => Entity.BuildingView.BuildingView;

    /// <summary>The bow springs forward, and the bolt leaves it.</summary>
    public Observable<Unit> OnRelease => _onRelease;

    public void Construct(Log log) => _log = log;

    /// <summary>Makes it look and shoot as its level says.</summary>
    public void Arm(BallistaScheme level)
    {
        if (Building.LevelView?.Object.FindNamed(RootRotate) is not { } turning)
            return;
        if (turning != _turning)
        {
            _turning = turning;
            turning.FindAbove<AnimationHelper>()!.OnAttackEventFromAnimation.Subscribe(_onRelease.OnNext).TiedTo(turning);
        }
        foreach (var skin in turning.FindAll<BallistaSkin>(alsoInactive: true))
            skin.Object.IsActive = skin.Object.Name == level.BallistaSkin;
        TargetIndicator.Transform.LocalScale = new Vector3(level.SplashRange, 1, level.SplashRange);
        (BulletCount, Damage) = (Math.Max(1, level.BallistaShotsNum), level.BallistaAttackValue);
        if (Entity.BuildingWeaponSelector.Data.SetWeapon(level.BallistaAttackType) is not { WeaponData.AttackSettings: RangeAttackSettings settings } bolt)
        {
            _log.Error($"[{nameof(OcBallista)}] {level.BallistaAttackType} is no weapon of the ballista");
            return;
        }
        bolt.Object.SetParent(turning.FindNamed(BombContainer));
        Building.BulletSpawnPoint = turning.FindNamed(SpawnPoint)!.Transform;
        settings.Data = settings.Data with { BulletsCount = level.BulletsCount, Scatter = level.Scatter, SplashRange = level.SplashRange };
        Weapon = settings;
    }

    /// <summary>Switches between the view of the shooter and that of everybody else.</summary>
    public void SetManned(bool value)
    {
        Camera.Object.IsActive = TargetIndicator.Object.IsActive = Trajectory.Object.IsActive = value;
        CanvasInfo.Object.IsActive = !value;
    }

    public void Turn(float seconds)
        => _turning?.Transform.TurnTowards((TargetIndicator.Transform.Position - _turning.Transform.Position) with { Y = 0 }, MathF.Min(1, SpeedBallistaRotate * seconds));
}

[Game(0)]
public sealed class BallistaComponent : DataComponent<OcBallista>;

/// <summary>Marks the frames of which a level shows one, by their names.</summary>
public sealed class BallistaSkin : Component;
