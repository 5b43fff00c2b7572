using System.Numerics;
using Keepshore.Game.Economy;

namespace Keepshore.Game.Characters;

/// <remarks>It works on trees, rocks and water. The hero drops everything as soon as the player steers.</remarks>
public sealed partial class CharacterView
{
    private const string StopTrigger = "attackStop";
    private const string RefusalTrigger = "objectHitStop";

    /// <summary>Faster than this, he has turned away from what refused him.</summary>
    private const float SpeedOfLeaving = .5f;

    private CollectProcess? _collectProcess;

    /// <summary>He swings at something that he gathers.</summary>
    private bool _isAtWork;

    /// <summary>He was told that he may not work here yet, and stands there still.</summary>
    public bool HasBlockCollectedResource { get; private set; }

    private bool IsCollecting => _collectProcess is { IsRunning: true };

    private bool IsSteered => IsMainPlayer && Services.Input.InputVector != Vector3.Zero;

    protected override void OnUpdate()
    {
        if (!HasInit)
            return;
        HasBlockCollectedResource &= CurrentNormalizedSpeed <= SpeedOfLeaving;
        if (!IsSteered && !(Entity.HasCharacterResourceHarvest && !CanStack()) && _collectProcess is not { IsInVain: true })
            return;
        _collectProcess?.End();
        if (!_isAtWork)
            return;
        _isAtWork = false;
        ApplyAnimationTrigger(StopTrigger);
        CheckAutoHide(useDuration: true);
    }

    private void TryCollectResources(CollectedResource resource)
    {
        float damage = GetDamageObjectsValue();
        if (resource.InteractiveObjectExtendProcess is { } steps)
            (_collectProcess = new CollectProcess(this, resource, steps, damage, () => CheckAutoHide(useDuration: true))).Start();
        else if (GetAttackSetting() is { } settings)
            settings.Attack(this, resource, damage, null, GetCurrentWeaponModelData());
        else
            resource.ApplyDamage(damage, this, isBaseTarget: true);
    }

    /// <summary>Whether the hero may not work on this yet. He learns why once, until he runs off.</summary>
    private bool GetAndBlockCollectResources(CollectedResource resource)
    {
        if (!IsMainPlayer || resource.CheckApplyDamageCondition(this, isBaseTarget: false))
            return false;
        if (HasBlockCollectedResource)
            return true;
        HasBlockCollectedResource = true;
        ApplyAnimationTrigger(StopTrigger);
        Services.Tweens.RealDelay(.3f, () =>
        {
            resource.PlayAnimation(RefusalTrigger, skipDistanceCheck: false);
            resource.CheckApplyDamageCondition(this, isBaseTarget: true);
        }).TiedTo(resource);
        return true;
    }
}
