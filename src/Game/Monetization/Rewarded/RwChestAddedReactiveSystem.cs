/*
 * Switches each chest between a stay and a pause. Execute picks the handler for the chest's kind
 * and subscribes to its zone, its window and the timer. On each timer event Update compares the
 * saved state with the handler's Stay and Pause, and lets Change save a new state and show or hide
 * the chest. A chest without a saved state goes through Announce first.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Services;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>
/// Lets chests appear for a while, each time in another place, and again after a pause. The save contains whether each one is
/// there, and since when.
/// </summary>
public sealed class RwChestAddedReactiveSystem(
    GameContext context, IReadOnlyList<IRwChestHandler> handlers, RwChestPlaces places, IFeatureUnlockController features, ITimerMainLevelController timer,
    ICameraHighlightController highlights, IGameDataController data, GameConfig config, SignalBus signals) : ReactiveSystem<GameEntity>(context)
{
    private readonly HashSet<OcRwChest> _announced = [];
    private Dictionary<string, RwChestVo> Chests => data.CurrentGameData.LevelVo.RwChests;

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.Collect(GameMatcher.RwChest.Added);

    protected override bool Filter(GameEntity entity) => entity is { HasRwChest: true, IsDestroyed: false };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            var chest = entity.RwChest.Data;
            if (!features.IsFeatureEnable(chest.FeatureType))
                continue;
            var kind = handlers.First(handler => handler.FeatureType == chest.FeatureType);
            chest.ActivateTriggerZone.OnActivate.Subscribe(_ => kind.OpenView(entity)).TiedTo(chest);
            chest.ActivateTriggerZone.OnDeactivate.Subscribe(_ => kind.Window.Close()).TiedTo(chest);
            kind.Window.OnReward.Where(rewarded => rewarded == entity).Subscribe(_ => Give(chest, kind)).TiedTo(chest);
            timer.OnUpdateTimePassedSeconds.Subscribe(_ => Update(chest, kind)).TiedTo(chest);
        }
    }

    /// <summary>
    /// When a pause ends but the contents aren't useful, Change saves the chest as absent with the
    /// current time, so another full pause begins. A chest saved as present but not yet shown
    /// appears without a new start time, for the rest of its stay.
    /// </summary>
    private void Update(OcRwChest chest, IRwChestHandler kind)
    {
        if (!Chests.TryGetValue(chest.Guid, out var state))
        {
            // Add comes last, so a chest is marked only when the other conditions hold. After that
            // it returns false, which prevents a second announcement before Change has saved a
            // state.
            if (!features.ConditionSubscribe(chest.FeatureType) && kind.IsUseful && _announced.Add(chest))
                Announce(chest, kind);
            return;
        }
        // The time doesn't run while the player is deciding.
        if (kind.Window.IsShow())
            state.LastUsedTime++;
        else if (timer.SecondsSince(state.LastUsedTime) >= (state.IsActive ? kind.Stay : kind.Pause))
            Change(chest, kind, isThere: !state.IsActive && kind.IsUseful);
        else if (state.IsActive && !chest.IsShown)
            Show(chest, kind, places.Choose(chest));
        // Change puts a new object into Chests, so state may be outdated here and the time is read
        // again. After 15 of 60 seconds the progress is .25.
        if (chest.IsShown)
            chest.Stay.SetProgress(timer.SecondsSince(Chests[chest.Guid].LastUsedTime) / (float)kind.Stay);
    }

    /// <summary>Leads the camera to a chest that appears for the first time.</summary>
    private void Announce(OcRwChest chest, IRwChestHandler kind) => highlights.WaitBuildingHighlightComplete(() =>
    {
        if (chest.IsGone)
            return;
        // The chest is moved first because the camera flies to it. The same position then goes to
        // Change, which would otherwise choose again.
        chest.Transform.Position = places.Choose(chest, isFirst: true);
        highlights.MoveCameraToTarget(chest, config.delayMoveToUnlock, completeFlyToTarget: () =>
        {
            signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundTargetHighlight));
            Change(chest, kind, isThere: true, chest.Transform.Position);
        });
    });

    private void Give(OcRwChest chest, IRwChestHandler kind)
    {
        Change(chest, kind, isThere: false);
        // Disappear only starts the shrinking and leaves position and Reward as they are, so the
        // handler can still read both.
        kind.Give(chest);
    }

    private void Change(OcRwChest chest, IRwChestHandler kind, bool isThere, Vector3? place = null)
    {
        Chests[chest.Guid] = new RwChestVo { IsActive = isThere, LastUsedTime = timer.TimePassedSeconds };
        signals.Fire(new SignalSaveGame());
        if (isThere)
            Show(chest, kind, place ?? places.Choose(chest));
        else if (chest.IsShown)
            chest.Disappear();
    }

    private static void Show(OcRwChest chest, IRwChestHandler kind, Vector3 place)
    {
        chest.Appear(place);
        kind.OnActive(chest);
    }
}
