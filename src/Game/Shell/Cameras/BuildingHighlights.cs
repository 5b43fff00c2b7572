using Keepshore.Engine.Cameras;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Pools;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Shell.Cameras;

/// <summary>
/// Shows the player the buildings where he can do something new, one after the other, and says what. It adds each unlocked building itself, whose mark
/// appears when the camera is there.
/// </summary>
public sealed class BuildingHighlights(
    IBuildingsController buildings, IBuildTriggerZoneAddedReactiveSystem buildZones, CameraDirector director, PoolController pool, GameConfig config,
    SignalBus signals, ILocalizationProvider words, Lifetime lifetime, UiHintsViewPresenter? hints = null) : IInitializable
{
    private readonly HashSet<BuildingView> _notShown = [];
    private bool _hasLevelStarted;

    /// <summary>What it said about the last building.</summary>
    private string _said = "";

    public void Initialize()
    {
        signals.GetStream<SignalLevelStart>().Subscribe(_ => _hasLevelStarted = true).TiedTo(lifetime);
        buildings.OnBuildingUnlock.Subscribe(ShowUnlocked).TiedTo(lifetime);
    }

    /// <inheritdoc cref="ICameraHighlightController.AddInQueue"/>
    public bool Add(BuildingView building, Action<BuildingView> shown)
    {
        if (!_notShown.Add(building))
            return false;
        ISceneItem target = building.Entity.HasBuildTrigger ? building.Entity.BuildTrigger.Data.BuildTriggerZone : building;
        director.Fly(new CameraFlight(target)
        {
            Delay = config.delayBeforeMoveToUnlock,
            WaitsForRest = true,
            Stay = config.delayMoveToUnlock,
            Arrived = () =>
            {
                PlaySound(building.Entity);
                Explain(building);
            },
            Shown = () =>
            {
                _notShown.Remove(building);
                if (building.IsGone)
                    return;
                pool.ShowEffect("Ring", target.Object.Transform.Position);
                signals.Fire(new SignalPlayFeedback(building.FeedbackAvailableForBuilding));
                shown(building);
            },
        });
        return true;
    }

    /// <inheritdoc cref="ICameraHighlightController.WaitBuildingHighlightComplete"/>
    public void WhenShown(Action complete)
    {
        director.WhenIdle(() =>
        {
            // Unlocks that are held back still have to be shown.
            if (buildings.BlockUnlockBuilding)
                WhenShown(complete);
            else
                complete();
        });
    }

    private void PlaySound(GameEntity entity)
    {
        var sounds = config.GetSoundData();
        signals.Fire(new SignalPlaySoundFx(entity.HasRwCard || entity.HasRwChest ? sounds.soundTargetHighlight : sounds.soundBuildingHighlight));
    }

    /// <summary>Says why the camera has left the hero, unless the player is still reading something else.</summary>
    private void Explain(BuildingView building)
    {
        // The camera may already be at the next building.
        if (hints?.IsShown(_said) == true)
            hints.HideAndDispose(useDelay: false);
        bool canBuild = building.Entity is { HasBuildTrigger: true, BuildTrigger.Data.AutoBuild: false };
        if (hints?.HasActive() != false || building.Level == 0 && !canBuild)
            return;
        _said = words.Get(building.Level > 0 ? "hint_improve" : "hint_build", building.GetCaptionLocalize());
        hints.ShowUpgradeBuilding(building, _said);
    }

    private void ShowUnlocked(BuildingView building)
    {
        if (!_hasLevelStarted || building.IsEnemy || !building.Entity.HasBuildTrigger
            || building.Entity.BuildTrigger.Data is not { ShouldHighlightCamera: true } trigger)
            return;
        trigger.BuildTriggerZone.Show(false);
        Add(building, BuildOrShowZone);
    }

    private void BuildOrShowZone(BuildingView building)
    {
        if (building.Level > 0)
            return;
        var trigger = building.Entity.BuildTrigger.Data;
        if (trigger.AutoBuild)
            buildZones.Build(building.Entity);
        else
            trigger.BuildTriggerZone.Show(true);
    }
}
