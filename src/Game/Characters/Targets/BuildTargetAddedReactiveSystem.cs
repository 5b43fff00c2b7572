/*
 * Answers each hit that a building's target reports: while health is left the building trembles,
 * and the last hit starts its collapse. The collapse kills the defenders and strikes the linked
 * buildings through their own ApplyDamage, so a linked building that is set up here passes through
 * HandleDamage itself and finishes its collapse before this one goes on to level-ups, rewards and
 * ruins. OcBuildingTarget lowers the health before it reports a hit and ignores hits once it has
 * fallen, so a building collapses only once.
 */
using Keepshore.Engine.Animation;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Characters.Navigation;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Characters.Targets;

/// <summary>Handles damage to buildings. A building that falls takes its defenders and the buildings linked to it along.</summary>
public sealed class BuildTargetAddedReactiveSystem(
    GameContext context, SignalBus signals, GameConfig config, ICharactersController characters, ICurrencyController currencies, PoolController pool,
    INavMeshController navigation, IUiCharactersIndicatorViewPresenter indicators, TweenSystem tweens)
    : BuildingRoleSystem<OcBuildingTarget, BuildingTargetComponent>(context)
{
    /// <summary>Seconds in which a defender falls to the ground.</summary>
    private const float DropTime = .35f;

    protected override void SetUp(BuildingView building, OcBuildingTarget target)
    {
        indicators.AddBuildingIndicator(target);
        target.OnDamage.Subscribe(damage => HandleDamage(target, building, damage)).TiedTo(target);
    }

    private void HandleDamage(OcBuildingTarget target, BuildingView building, DamageData damage)
    {
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBuildingDamage, building.Transform.Position));
        if (damage.Damaging is CharacterView { IsMainPlayer: true })
            signals.Fire(new SignalShowSingleDamageIndicator(damage, building.Transform.Position));
        // With a MaxHealth of 50 and hits of 20, health goes to 30, 10 and -10: the first two hits
        // only shake the building, the third brings it down.
        if (target.HasFallen)
            Fall(target, building);
        else
            ShowHit(target);
    }

    /// <summary>Puts what remains of a building in its place.</summary>
    public void LeaveRuin(BuildingView building, OcBuildingTarget target) => PutInPlace(building, pool.Spawn(target.NonDestroyedPrefab, null));

    /// <summary>Lets the building tremble, and those that will fall with it.</summary>
    private static void ShowHit(OcBuildingTarget target)
    {
        Tremble(target);
        // Only direct links tremble, each with its own trigger; links of links stay still,
        // although a collapse would reach them too.
        foreach (var other in target.BuildingsDestroyed)
            Tremble(other);

        static void Tremble(OcBuildingTarget building) => building.Object.Find<Animator>()?.SetTrigger(building.DamageAnimationTrigger);
    }

    private void Fall(OcBuildingTarget target, BuildingView building)
    {
        signals.Fire(new SignalPlayFeedback(building.FeedbackDestroy));
        DestroyDependents(target);
        foreach (var other in target.LevelUpBuildings)
        {
            if (other.IsLocked)
                other.Unlock();
            other.LevelUp();
        }
        signals.Fire(new SignalBuildingDestroyInProcess(building.Guid));
        Reward(target);
        LeaveRuin(building, target);
        // Unlike the ruin, the effect is spawned with a limited lifetime.
        PutInPlace(building, pool.Spawn(target.DestroyedPrefab, null, config.vfxDefaultLifeTime));

        var entity = building.Entity;
        // IsDestroyed takes the entity out of the groups that exclude Destroyed, so the building
        // is no longer listed as a target and stops shooting. A building with a main castle level
        // is not marked here; only the signal announces its fall.
        if (entity.HasCastleMainLevel)
            signals.Fire(new SignalBuildingCastleMainDestroy(entity));
        else
            entity.IsDestroyed = true;
        if (entity.HasBuildingSquadRepair)
            characters.CheckSquadDefeated(entity.BuildingSquadRepair.Data.Squad, building.IsEnemy);
        // The building still blocks the way in this step.
        navigation.UpdateNavMeshOnNextFrame();
        signals.Fire(new SignalShowInterstitial("ad_interstitial_event_building_destroyed"));
        signals.Fire(new SignalBuildingDestroyComplete());
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBuildingFall, building.Transform.Position));
    }

    private void DestroyDependents(OcBuildingTarget target)
    {
        foreach (var defender in target.CharactersTower)
        {
            // CharactersTower was collected with inactive characters included, so those have to be
            // skipped here.
            if (defender.IsGone || !defender.Object.IsActiveInScene)
                continue;
            // The building disappears before he has finished dying, so he is detached from it.
            defender.Object.SetParent(null, keepWorldPlace: true);
            // Only the height changes, down to that of the building's own position, so he falls
            // straight down from where he stood.
            tweens.Move(defender, defender.Transform.Position with { Y = target.Transform.Position.Y }, DropTime).Ease(Eases.InQuad);
            // The damage equals the health he has left, so one blow is enough; a defender already
            // at 0 is not struck again.
            if (defender.Health.Value > 0)
                defender.ApplyDamage(new DamageData(defender.Health.Value, null), isBaseTarget: true);
        }
        // If A and B name each other, A has no health left when B's collapse strikes it, so A's
        // ApplyDamage returns at once and the recursion ends.
        foreach (var other in target.BuildingsDestroyed)
        {
            if (other is { IsGone: false, Object.IsActiveInScene: true })
                other.ApplyDamage(new DamageData(other.MaxHealth, null), isBaseTarget: true);
        }
    }

    private void Reward(OcBuildingTarget target)
    {
        const int MaxPieces = 10;
        foreach (var amount in target.AddCurrencyOnDestroy)
        {
            // Invalid amounts, amounts without a currency and ballista experience are passed over;
            // other experience is credited at once, and the rest is dropped as loot at the
            // building.
            if (!amount.IsValid || amount.Currency is not { isBallistaXp: false } currency)
                continue;
            if (currency.isXp)
            {
                currencies.AddCurrency(amount);
                signals.Fire(SignalShowItemIndicator.Currency(amount, target.Transform.Position));
            }
            else if (characters.PlayerMain is null)
                return;
            else
                currencies.DropLootInGround(amount, target.Transform.Position, target.ShouldUseStack, MaxPieces, null, 1);
        }
    }

    private static void PutInPlace(BuildingView building, SceneObject? item)
    {
        // Both prefabs of a target are optional, so there may be nothing to place.
        if (item is not null)
        {
            item.Transform.Position = building.Transform.Position;
            item.Transform.Rotation = building.Transform.Rotation;
        }
    }
}
