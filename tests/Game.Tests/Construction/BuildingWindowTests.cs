/*
 * Checks the windows that open when the hero walks onto a building's mark, how a lost building
 * level is restored, and when a collapsing building leaves the scene. The window tests raise the
 * building so that its mark becomes active, walk the hero onto it and watch the window. Entering
 * the mark is what opens a window, so several tests send him to (0, -14) to leave it and come
 * again.
 */
using Keepshore.Engine.Animation;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Looks;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Hints;
using Xunit;

namespace Keepshore.Game.Tests.Construction;

/// <summary>Buildings that open a window at their mark, and the removal of collapsing ones.</summary>
public sealed class BuildingWindowTests : IDisposable
{
    private readonly GameFixture _game = new();

    public BuildingWindowTests() => _game.Arrive();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheWarehouseOpensItsWindow()
    {
        var (warehouse, window) = (_game.Building("BuildingWarehouse"), _game.Get<UiRewardedKeepsView>());
        var zone = warehouse.Entity.Warehouse.Data.ActivateTriggerZone;
        Assert.False(zone.Object.IsActive);
        warehouse.LevelUp();
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(window.IsShow, "the window");
        // Leaving the mark closes the window without a press of its button.
        _game.WalkTo(0, -14);
        Assert.False(window.IsShow());
    }

    /// <summary>The mark appears where he has paid for the building.</summary>
    [Fact]
    public void AWindowWhoseMarkAppearsUnderTheHeroWaitsUntilHeComesAgain()
    {
        var (rack, window) = (_game.Building("BuildingWeaponRack"), _game.Get<UiCharacterUpgradeView>());
        var zone = rack.Entity.BuildingCharacterUpgrade.Data.ActivateTriggerZone;
        // The order matters: he stands on the spot before the level brings the mark, so he has not
        // entered an active mark yet.
        _game.WalkTo(zone.Transform.Position);
        rack.LevelUp();
        _game.Wait(5);
        Assert.Equal((true, false), (zone.Object.IsActive, window.IsShow()));
        // Leaving and coming back makes the visit a new one, and this time the window opens.
        _game.WalkTo(0, -14);
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(window.IsShow, "the window");
    }

    /// <summary>The save knows the level of this building twice.</summary>
    [Fact]
    public void ABuildingMissingInTheSaveGetsItsLastLevelBack()
    {
        const string Smith = "BuildingBlacksmithUnlock";
        // The buildings that the smith depends on are raised first, each to the level he requires.
        foreach (var required in _game.Building(Smith).BuildingData.RequiredBuildings)
            _game.Building(required.BuildingId).LevelUp(required.Level);
        _game.Building(Smith).LevelUp(2);
        // Just one of the two records is removed. LastCharacterUpgradeLevel also follows the
        // smith's level, so 2 can be found again after the restart.
        _game.Save.LevelVo.BuildingVo.Remove(_game.Building(Smith).Guid);
        _game.Restart();
        _game.Arrive();
        Assert.Equal(2, _game.Building(Smith).Level);
    }

    [Fact]
    public void LessonsStayClosedWhileTheirMarkIsBlocked()
    {
        var (smith, lessonZones, window) = (_game.Building("BuildingBlacksmithUnlock"), _game.Get<IBuildingCharacterUpgradeAddedReactiveSystem>(),
            _game.Get<UiCharacterUpgradeView>());
        var zone = smith.Entity.BuildingCharacterUpgrade.Data.ActivateTriggerZone;
        Assert.False(zone.Object.IsActive);
        smith.LevelUp(1);
        // The mark is active even though lessons may be blocked, so the block below has to work on
        // the window and not on the mark.
        Assert.Equal((true, 1), (zone.Object.IsActive, _game.Save.LastCharacterUpgradeLevel));
        _game.StepUntil(_game.Get<UiAccentHandView>().IsShow, "the hand that appears after the news");
        // Blocked comes first, so the second round also proves that the block can be lifted.
        foreach (bool isBlocked in (bool[])[true, false])
        {
            lessonZones.BlockActivateTriggerZone(isBlocked);
            _game.WalkTo(zone.Transform.Position);
            _game.Wait(.8f);
            Assert.Equal(!isBlocked, window.IsShow());
            if (!isBlocked)
                _game.Press(window.buttonClose);
            _game.StepUntil(() => !window.IsShow(), "the window to close");
            // He has to leave the mark, or the walk in the next round would not count as entering
            // it.
            _game.WalkTo(0, -14);
        }
    }

    [Theory]
    [InlineData(2, 1.5f)]
    [InlineData(.3f, 0)]
    public void ACollapsingBuildingIsRemovedShortlyBeforeItsClipEnds(float clipLength, float lifeTime)
    {
        var building = new SceneObject("Hut", new Animator(new MotionSet(new MotionLayer("Look", new Motion(new Clip("Fall", clipLength))))),
            new BuildingDestroyHelper());
        _game.Loop.Scene.Add(building);
        if (lifeTime > 0)
            _game.Wait(lifeTime - .1f);
        Assert.False(building.IsGone);
        _game.Wait(.15f);
        Assert.True(building.IsGone);
    }
}
