using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Keepshore.Game.Progression;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Sounds;
using Keepshore.Game.Visuals.Cameras;
using R3;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>
/// Lets chests appear for a while, each time in another place, and again after a pause. The save contains which ones are there,
/// and since when.
/// </summary>
public sealed class RwChestAddedReactiveSystem(
    GameContext context, IReadOnlyList<IRwChestHandler> handlers, IFeatureUnlockController features, IBuildingsProvider buildings, ICharactersController characters,
    ITimerMainLevelController timer, ICameraHighlightController highlights, NavigationSystem navigation, GameConfig config, SignalBus signals) : ReactiveSystem<GameEntity>(context), ISetLoadedData
{
    /// <summary>Minimum distance between a chest and another chest or the hero, in metres.</summary>
    private const float MinDistance = 1;

    private readonly HashSet<OcRwChest> _announced = [];
    private LevelVo _save = new();

    private Dictionary<string, RwChestVo> Chests => _save.RwChests ??= [];

    public void SetLoadedData(GameDataVo data, bool useDefaultData) => _save = data.LevelVo;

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
            kind.Window.OnReward.Where(whose => whose == entity).Subscribe(_ => Give(chest, kind)).TiedTo(chest);
            timer.OnUpdateTimePassedSeconds.Subscribe(_ => Update(chest, kind)).TiedTo(chest);
        }
    }

    private void Update(OcRwChest chest, IRwChestHandler kind)
    {
        if (!Chests.TryGetValue(chest.Guid, out var state))
        {
            if (!features.ConditionSubscribe(chest.FeatureType) && _announced.Add(chest))
                Announce(chest, kind);
            return;
        }
        // The time doesn't run while the player is deciding.
        if (kind.Window.IsShow())
            state.LastUsedTime++;
        else if (timer.SecondsSince(state.LastUsedTime) >= (state.IsActive ? kind.Stay : kind.Pause))
            Change(chest, kind, isThere: !state.IsActive && kind.IsUseful);
        else if (state.IsActive && !chest.IsShown)
            Come(chest, kind, ChoosePlace(chest));
    }

    /// <summary>Shows the first chest to the player.</summary>
    private void Announce(OcRwChest chest, IRwChestHandler kind) => highlights.WaitBuildingHighlightComplete(() =>
    {
        if (chest.IsGone)
            return;
        chest.Transform.Position = ChoosePlace(chest);
        highlights.MoveCameraToTarget(chest, config.delayMoveToUnlock, () =>
        {
            signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundTargetHighlight));
            Change(chest, kind, isThere: true, chest.Transform.Position);
        });
    });

    private void Give(OcRwChest chest, IRwChestHandler kind)
    {
        Change(chest, kind, isThere: false);
        kind.Give(chest);
    }

    private void Change(OcRwChest chest, IRwChestHandler kind, bool isThere, Vector3? place = null)
    {
        Chests[chest.Guid] = new RwChestVo { IsActive = isThere, LastUsedTime = timer.TimePassedSeconds };
        signals.Fire(new SignalSaveGame());
        if (isThere)
            Come(chest, kind, place ?? ChoosePlace(chest));
        else if (chest.IsShown)
            chest.Go();
    }

    private static void Come(OcRwChest chest, IRwChestHandler kind, Vector3 place)
    {
        chest.Come(place);
        kind.OnActive();
    }

    /// <summary>Returns the nearest free position that the hero can reach. It is never the previous one.</summary>
    private Vector3 ChoosePlace(OcRwChest chest)
    {
        if (characters.PlayerMain is not { } hero)
            return chest.Transform.Position;
        var from = hero.Transform.Position;
        var free = chest.SpawnPoints.Where(point => !IsTaken(point, chest) && Vector3.Distance(point, from) >= MinDistance && navigation.HasPath(from, point, GroundAreas.Walkable));
        return free.OrderBy(point => Vector3.Distance(point, from)).Cast<Vector3?>().FirstOrDefault() ?? chest.Transform.Position;
    }

    private bool IsTaken(Vector3 point, OcRwChest chest)
    {
        foreach (var entity in buildings.GetRwChests())
        {
            var other = entity.RwChest.Data;
            if ((other == chest || other.IsShown) && Vector3.Distance(other.Transform.Position, point) < MinDistance)
                return true;
        }
        return false;
    }
}
