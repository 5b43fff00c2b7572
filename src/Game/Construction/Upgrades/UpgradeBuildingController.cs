using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Construction.Upgrades;

/// <summary>Presents upgrades of buildings.</summary>
public interface IUpgradeBuildingController
{
    /// <summary>Moves the camera to the building before its look changes.</summary>
    /// <param name="complete">Called when the player has seen it, before the camera returns.</param>
    /// <param name="showFxCastleExpandAction">Called when the camera has arrived, to change the look.</param>
    void ShowUpgradeFxCastleExpandCamera(GameEntity entity, Action? complete, Action? showFxCastleExpandAction);
}

/// <summary>
/// Upgrades buildings and presents the new level. The level changes while <see cref="SignalStartBuildingUpgrade"/> is delivered; what it unlocks
/// waits until the presentation is over.
/// </summary>
public sealed class UpgradeBuildingController(
    SignalBus signals, GameConfig gameConfig, IBuildingsController buildings, ICameraHighlightController cameras, BuildingNews news, TownProgress progress,
    PoolController pool, TweenSystem tweens, Lifetime lifetime) : IUpgradeBuildingController, IInitializable
{
    /// <summary>Time in which the effects appear along the walls of a building that has grown, in seconds.</summary>
    private const float WallsTime = .5f;

    private readonly List<GameEntity> _toHighlight = [];

    public void Initialize()
    {
        signals.GetStream<SignalStartBuildingUpgrade>().Subscribe(signal => LevelUp(signal.Entity)).TiedTo(lifetime);
        signals.GetStream<SignalUpgradeAvailable>().Subscribe(signal => HandleAvailableUpgrade(signal.Entity)).TiedTo(lifetime);
    }

    public void ShowUpgradeFxCastleExpandCamera(GameEntity entity, Action? complete, Action? showFxCastleExpandAction)
    {
        var building = entity.Building;
        cameras.MoveCameraToTarget(building, gameConfig.delayMoveToBuild, Grow, shown: complete, isWide: true);

        void Grow()
        {
            showFxCastleExpandAction?.Invoke();
            pool.ShowEffect("Firework", building.Transform.Position);
            ShowAlongWalls(building);
            signals.Fire(new SignalPlaySoundFx(gameConfig.GetSoundData().soundTownHallFireWork));
        }
    }

    /// <summary>Shows effects at the foot of the new walls, from the left to the right, on the sides that the camera sees.</summary>
    private void ShowAlongWalls(BuildingView building)
    {
        if (building.IsGone || building.LevelView?.Object.Find<Model>() is not { } walls)
            return;
        var (min, max) = (walls.Solid.Bounds.Min, walls.Solid.Bounds.Max);
        ReadOnlySpan<Vector2> places = [new(0, .5f), default, new(.33f, 0), new(.67f, 0), new(1, 0), new(1, .5f)];
        for (int i = 0; i < places.Length; i++)
        {
            var place = building.Transform.Position + new Vector3(float.Lerp(min.X, max.X, places[i].X), 0, float.Lerp(min.Z, max.Z, places[i].Y));
            tweens.GameDelay(WallsTime * i / places.Length, () => pool.ShowEffect("Wall", place)).TiedTo(building);
        }
    }

    private void LevelUp(GameEntity entity)
    {
        var (building, trigger) = (entity.Building, entity.UpgradeTrigger.Data);
        int from = building.Level;
        if (trigger.AutoUpgrade)
        {
            building.Upgrade();
            progress.ReportUpgraded(building, from);
            Highlight();
            return;
        }
        var hold = buildings.HoldUnlocks();
        bool isShown = trigger.UpgradeAction == EBuildingUpgradeAction.CastleExpand;
        // The camera shows the old look first.
        building.LevelView?.IsHeld = isShown;
        building.Upgrade();
        progress.ReportUpgraded(building, from);
        signals.Fire(new SignalPlayFeedback(building.FeedbackUpgrade));
        if (isShown)
            ShowUpgradeFxCastleExpandCamera(entity, ShowNews, () => Expand(building));
        else
            ShowNews();

        void ShowNews() => news.Show(building, () =>
        {
            hold.Dispose();
            Highlight();
        });
    }

    private static void Expand(BuildingView building)
    {
        if (building is not { IsGone: false, LevelView: { } look })
            return;
        look.IsHeld = false;
        look.ShowLevels();
        building.ShowAnimation(BuildingView.Improves);
    }

    private void HandleAvailableUpgrade(GameEntity entity)
    {
        var trigger = entity.UpgradeTrigger.Data;
        if (trigger.ShouldHighlightWhenUpgradeAvailable && !_toHighlight.Contains(entity))
        {
            _toHighlight.Add(entity);
            if (buildings.BlockUnlockBuilding)
                cameras.WaitBuildingHighlightComplete(Highlight);
            else
                Highlight();
        }
        if (!trigger.AutoUpgrade)
            return;
        trigger.HasAutoUpgradeProcess = true;
        tweens.RealDelay(0, () =>
        {
            trigger.HasAutoUpgradeProcess = false;
            LevelUp(entity);
        }).TiedTo(entity.Building);
    }

    /// <summary>Has the camera show the zones of new upgrades. Each zone stays hidden until the camera is there.</summary>
    private void Highlight()
    {
        foreach (var entity in _toHighlight)
        {
            var zone = entity.UpgradeTrigger.Data.UpgradeTriggerZone;
            if (cameras.AddInQueue(entity.Building, _ => zone?.ShowSimple(zone.IsMeantToShow)))
                zone?.ShowSimple(false);
        }
        _toHighlight.Clear();
    }
}
