/*
 * Takes each feature of the enum in turn and moves its required building from one level below the
 * requirement to the requirement itself, so the feature must be closed before that level and, with
 * one exception, open at it. Afterwards it edits the config of the running game and expects two
 * features to close.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

public sealed class FeatureUnlockTests : IDisposable
{
    private readonly GameFixture _game = new();

    private IFeatureUnlockController Features => _game.Get<IFeatureUnlockController>();

    [Fact]
    public void FeaturesOpenWithTheirBuildings()
    {
        _game.Arrive();
        var config = _game.Get<GameConfig>();
        foreach (var feature in Enum.GetValues<EFeatureUnlockType>())
        {
            var unlock = Features.GetFeatureUnlock(feature)!;
            var building = _game.Building(unlock.ReqBuilding);
            building.SetLevel(unlock.ReqBuildingLv - 1);
            Assert.False(Features.IsFeatureActive(feature));
            building.SetLevel(unlock.ReqBuildingLv);
            // The chest of the harvest boost checks its setting and its building itself, so the boost never counts as active.
            Assert.Equal(feature != EFeatureUnlockType.RwChestHarvestBoost, Features.IsFeatureActive(feature));
        }
        // These edits must follow the loop, which expects both features to open by level alone.
        config.dailyRewardEnable = false;
        config.FeatureUnlockData["Shop"] = new("Nowhere", 1, false, "");
        Assert.Equal((false, false), (Features.IsFeatureActive(EFeatureUnlockType.DailyReward), Features.IsFeatureActive(EFeatureUnlockType.Shop)));
    }

    public void Dispose() => _game.Dispose();
}
