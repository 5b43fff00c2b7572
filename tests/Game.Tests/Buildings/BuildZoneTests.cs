/*
 * Gives the hero 20 wood, stops him before a house plot and waits for level 1, after which exactly
 * 5 wood must be left.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Economy;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

public sealed class BuildZoneTests : IDisposable
{
    private readonly Town _town = new();

    public void Dispose() => _town.Dispose();

    [Fact]
    public void TheHeroPaysAndTheHouseRises()
    {
        _town.Give("Wood", 20);
        _town.StopBefore("BuildingHouse1");
        _town.Game.StepUntil(() => _town["BuildingHouse1"].Level == 1, "the house");
        Assert.Equal(5, _town.Has("Wood"));
    }
}
