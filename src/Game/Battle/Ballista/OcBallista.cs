using Keepshore.Engine.Cameras;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>A ballista that the hero can man: its mark, its camera, and the parts of its model.</summary>
public sealed class OcBallista : Role<OcBallista, BallistaComponent>
{
    /// <summary>Names of three parts of the model: one turns towards the target, one holds the next bolt, and one marks where the bolts start.</summary>
    public const string RootRotate = "RootRotate", BoltHolder = "bombContainer", SpawnPoint = "BulletSpawnPoint";

    /// <summary>Trigger of the building's animator.</summary>
    public const string Shoots = "attack";

    private readonly Subject<Unit> _onRelease = new();
    private Log _log = null!;
    private SceneObject? _turning;

    /// <summary>The mark that the hero stands on to man the ballista.</summary>
    public required TriggerZone ActivateTriggerZone { get; init; }

    public required VirtualCamera Camera { get; init; }

    /// <summary>The point that the camera follows. It keeps the target in the picture, and the ballista too if that is near.</summary>
    public required SceneObject Sight { get; init; }

    public required BallistaTargetIndicator TargetIndicator { get; init; }

    public required TrajectoryLine Trajectory { get; init; }

    /// <summary>Shows the time until the next free run, and the price of a run until then.</summary>
    public required UiCanvasMachineView CanvasInfo { get; init; }

    /// <summary>Appears after a run and shows the experience gained.</summary>
    public required UiXpGainView LevelView { get; init; }

    /// <summary>Turning speed, as a share of the remaining angle per second: at 20, each step of 1/60 second closes a third of it.</summary>
    public float SpeedBallistaRotate { get; init; } = 20;

    /// <summary>Speed of the ring in metres per second.</summary>
    public float SpeedTargetMove { get; init; } = 20;

    /// <summary>Seconds from a shot until the next one is loaded.</summary>
    public float AttackButtonReActivateDuration { get; init; } = 2;

    public Feedback? FeedbackShot { get; init; }
    public Feedback? FeedbackBulletHit { get; init; }

    /// <summary>Number of shots in one run.</summary>
    public int BulletCount { get; private set; }

    public int Damage { get; private set; }

    /// <summary>Null until the ballista is built.</summary>
    public RangeAttackSettings? Weapon { get; private set; }

    public BuildingView Building => Entity.Building;

    /// <summary>Emits when the bolts of a shot leave the ballista.</summary>
    public Observable<Unit> OnRelease => _onRelease;

    public void Construct(Log log) => _log = log;

    /// <summary>Applies the look and the values of a level.</summary>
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
        if (SetWeapon(level.BallistaAttackType) is not { WeaponData.AttackSettings: RangeAttackSettings settings } bolt)
        {
            _log.Error($"[{nameof(OcBallista)}] {level.BallistaAttackType} is not a weapon of the ballista");
            return;
        }
        bolt.Object.SetParent(turning.FindNamed(BoltHolder));
        Building.BulletSpawnPoint = turning.FindNamed(SpawnPoint)!.Transform;
        settings.Data = settings.Data with { BulletsCount = level.BulletsCount, Scatter = level.Scatter, SplashRange = level.SplashRange };
        Weapon = settings;
    }

    /// <summary>Switches between the shooter's view and the usual one.</summary>
    public void SetManned(bool value)
    {
        Camera.Object.IsActive = TargetIndicator.Object.IsActive = Trajectory.Object.IsActive = value;
        CanvasInfo.Object.IsActive = !value;
    }

    public void Turn(float seconds)
        => _turning?.Transform.TurnTowards((TargetIndicator.Transform.Position - _turning.Transform.Position) with { Y = 0 },
            MathF.Min(1, SpeedBallistaRotate * seconds));

    private WeaponView? SetWeapon(string id)
    {
        var selector = Entity.BuildingWeaponSelector.Data;
        if (selector.CurrentWeapon is { } current && current.WeaponData.Id == id)
            return current;
        _log.Info("[BallistaAddedReactiveSystem] call SetWeapon ballistaData is null = False");
        var weapon = selector.SetWeapon(id);
        _log.Info($"[BallistaAddedReactiveSystem] currentWeapon is null = {weapon is null}");
        _log.Info($"[BallistaAddedReactiveSystem] rangeAttackSettings is null = {weapon?.WeaponData.AttackSettings is not RangeAttackSettings}");
        return weapon;
    }
}

[Game(0)]
public sealed class BallistaComponent : DataComponent<OcBallista>;

/// <summary>Marks a part of the model that is visible only at the levels that name it.</summary>
public sealed class BallistaSkin : Component;
