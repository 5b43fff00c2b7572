using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>
/// Offers a weapon when the hero stops in front of the rack on an island, and again when he returns after his death. Once it is taken, the rack disappears,
/// and he also has the weapon after each respawn.
/// </summary>
public sealed class RwWeaponAddedReactiveSystem(
    GameContext context, ISceneController scenes, ICharactersController characters, IUpgradeSequenceController upgrades, Lazy<UiWeaponRewardPresenter> offer,
    DefeatCountdown countdown, IBattleController battle, CanvasSystem canvases, PoolController pool, SignalBus signals)
    : BuildingRoleSystem<OcRwWeapon, RwWeaponComponent>(context)
{
    protected override void SetUp(BuildingView building, OcRwWeapon rack)
    {
        rack.ActivateTriggerZone.ShowAt(building, level => level > 0 && scenes.IsTravelLevel && !rack.HasReward);
        if (scenes.IsTravelLevel)
            Follow(rack);
    }

    private void Follow(OcRwWeapon rack)
    {
        var (window, isAfterDeath) = (offer.Value, false);
        rack.ActivateTriggerZone.OnActivate.Subscribe(_ => Open(false)).TiedTo(rack);
        rack.ActivateTriggerZone.OnDeactivate.Subscribe(_ => window.Close()).TiedTo(rack);
        characters.OnRespawnMainCharacter.Subscribe(hero =>
        {
            if (rack.HasReward)
                Arm(hero, rack);
            // The last offer of recruits may still be open. The mark is gone once the keep has fallen, a moment before the victory.
            else if (rack.ActivateTriggerZone.Object.IsActive && battle.IsInBattle && !countdown.IsRunning && canvases.FocusHolder is null)
                Open(true);
        }).TiedTo(rack);
        signals.GetSureVictories().Subscribe(_ => Withdraw()).TiedTo(rack);
        window.OnReward.Where(entity => entity == rack.Entity).Subscribe(_ => Give(rack)).TiedTo(rack);
        window.OnCloseWithOutReward.Where(_ => isAfterDeath).Subscribe(_ => signals.Fire(new SignalShowInterstitial("ad_interstitial_event_death")))
            .TiedTo(rack);

        // After the victory, he would pay for help that he no longer needs.
        void Withdraw()
        {
            rack.ActivateTriggerZone.Show(false);
            isAfterDeath = false;
            window.Close();
        }

        void Open(bool afterDeath)
        {
            isAfterDeath = afterDeath;
            window.Open(rack.Entity, afterDeath);
        }
    }

    private void Give(OcRwWeapon rack)
    {
        rack.HasReward = true;
        rack.ActivateTriggerZone.Show(false);
        rack.Entity.Building.LevelView?.Object.IsActive = false;
        if (characters.PlayerMain is not { } hero)
            return;
        Arm(hero, rack);
        hero.Animator?.SetTrigger(CharacterMotions.GetBuff);
    }

    /// <summary>Gives the hero the weapon and its bonuses, which are calculated from his lessons, so that they are never applied twice.</summary>
    private void Arm(CharacterView hero, OcRwWeapon rack)
    {
        Raise(EUpgradeSequenceType.Damage, rack.attackIncrementPercent);
        Raise(EUpgradeSequenceType.Health, rack.healthIncrementPercent);
        hero.SetDefaultWeapon(rack.WeaponData);
        pool.ShowEffect(hero.CharacterData.GetWeaponVfx, hero.Transform.Position);
        pool.Spawn(hero.CharacterData.BuffVfx, hero.Object);

        void Raise(EUpgradeSequenceType type, float percent)
        {
            float value = upgrades.GetUpgradeSequenceDtoByType(type, hero.UpgradeSequenceDtoList) is { } lessonLevel
                ? upgrades.GetCurrentApplyValue(lessonLevel, hero.CharacterData) : hero.CharacterData.GetValue(type, out _);
            hero.SetUpgradeSequenceType(type, value * (1 + percent * .01f));
        }
    }
}
