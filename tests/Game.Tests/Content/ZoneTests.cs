using System.Numerics;
using Keepshore.Content.Levels;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Xunit;

namespace Keepshore.Game.Tests.Content;

/// <summary>The places on the home island where the hero stops to do something.</summary>
public sealed class ZoneTests
{
    [Fact]
    public void NobodyStandsInTwoZonesAtOnce()
    {
        var zones = new HomeIsland().Make().FindAll<TriggerZone>(alsoInactive: true).Where(static zone => zone is { stopToActivate: true, ActivateTag: "PlayerLeader" }).ToList();
        Assert.True(zones.Count > 50);
        var pairs = zones.SelectMany((first, i) => zones.Skip(i + 1).Select(second => (first, second)));
        Assert.All(pairs.Where(static pair => CanBeOpenTogether(pair.first, pair.second)), static pair =>
        {
            var gap = Vector3.Abs(pair.first.Transform.Position - pair.second.Transform.Position) - HalfOf(pair.first) - HalfOf(pair.second);
            Assert.True(gap.X >= 0 || gap.Z >= 0, $"{NameOf(pair.first)} and {NameOf(pair.second)} by {-MathF.Max(gap.X, gap.Z):0.0}");
        });
    }

    /// <summary>Where a building was paid for is free again when it stands, and a better market trades where it sold before.</summary>
    private static bool CanBeOpenTogether(TriggerZone first, TriggerZone second)
        => first.Object.Parent != second.Object.Parent || first.Object.Name != "Build" && second.Object.Name != "Build" && (first.Object.Name, second.Object.Name) is not ("Sell", "Trade");

    private static Vector3 HalfOf(TriggerZone zone) => zone.Object.Require<TriggerVolume>().Shape.HalfSize;

    private static string NameOf(TriggerZone zone) => $"{zone.Object.Parent!.Name}.{zone.Object.Name}";
}
