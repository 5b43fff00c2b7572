using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data.Records;
using Keepshore.Playtest.Records;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

/// <summary>A player who moves from zone to zone, leaves in the middle and closes the program at any time.</summary>
public sealed class RestlessPlayerTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void NoPaymentIsLostOrDoubledAndTheHeroIsNeverStuck(int seed)
    {
        var random = new Random(seed);
        RemoveResources();
        long given = _town.GetAmount("Wood");
        // A short stop pays only a small part of a price.
        for (int i = 0; i < 80; i++)
        {
            if (random.Next(3) == 0)
            {
                int wood = random.Next(1, 90);
                given += wood;
                _town.Give("Wood", wood);
                _town.Give("RegularCoins", random.Next(1, 200));
            }
            var zones = OpenZones();
            if (zones.Count > 0)
                _town.StopIn(zones[random.Next(zones.Count)]);
            _town.Game.Step(random.Next(1, 320));
            if (random.Next(4) == 0)
            {
                _town.Restart();
                RemoveResources();
            }
            Assert.Equal(given, _town.GetAmount("Wood") + PaidWood());
        }
        _town.Game.Wait(8);
        _town.StepAside();
        // Two buildings stand from the start.
        Assert.True(_town.Game.Loop.Scene.FindAll<BuildingView>().Count(static building => building.Level > 0) > 5);
    }

    /// <summary>Removes everything that the hero would gather on his way, which would distort the sum.</summary>
    private void RemoveResources()
    {
        foreach (var thing in _town.Game.Loop.Scene.FindAll<InteractiveObject>())
            thing.Object.Destroy();
    }

    /// <summary>Returns the open zones in which buildings are paid for. In others the hero would sell wood, which would distort the sum.</summary>
    private List<TriggerZone> OpenZones()
        => [.. _town.Game.Loop.Scene.FindAll<TriggerZone>()
            .Where(static zone => zone is { Use: ZoneUse.Costs, CanvasTriggerZone: CanvasBuild, Object.IsActiveInScene: true })];

    /// <summary>Returns all wood in zones, running constructions and finished buildings.</summary>
    private long PaidWood()
    {
        LevelVo save = _town.Game.Save.LevelVo;
        long paid = 0;
        foreach (var building in _town.Game.Loop.Scene.FindAll<BuildingView>())
        {
            paid += save.BuildZoneAccumulated.GetValueOrDefault(building.Guid)?.GetValueOrDefault("Wood") ?? 0;
            paid += save.UpgradeZoneAccumulated.GetValueOrDefault(building.Guid)?.GetValueOrDefault("Wood") ?? 0;
            paid += Ledger.PricesOf(building).Where(static price => price.Id == "Wood").Sum(static price => price.Amount);
        }
        return paid;
    }
}
