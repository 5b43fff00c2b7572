using System.Numerics;
using Keepshore.Content.Levels;
using Xunit;

namespace Keepshore.Game.Tests.Content;

public sealed class MeadowTests
{
    /// <summary>Otherwise a new house would move the boulders of a quarry on the other side of the island, and change what its worker brings.</summary>
    [Fact]
    public void AnotherClearingChangesOnlyWhatLiesThere()
    {
        // Where no tree stands any more, another one or something small has room.
        const float Beside = 1.8f;
        var (min, max) = (new Vector2(-22, -12), new Vector2(-17, -7));
        var (before, after) = (Plant(), Plant((min, max)));
        before.SymmetricExceptWith(after);
        Assert.NotEmpty(before);
        Assert.All(before, thing => Assert.True(Vector2.Clamp(thing.Place, min - new Vector2(Beside), max + new Vector2(Beside)) == thing.Place,
            $"{thing.Name} at {thing.Place}"));
    }

    private static HashSet<(string Name, Vector2 Place, float Scale)> Plant(params IReadOnlyList<(Vector2, Vector2)> clearings)
    {
        var meadow = new Meadow(HomeTerrain.Map, clearings, seed: 1);
        meadow.Grow(Harvest.Pine, new(-18, -7), 60, 1.4f);
        meadow.Grow(Harvest.Pine, new(-20.5f, -15), 8, 1.7f);
        meadow.Grow(Harvest.Boulder, new(49.5f, .5f), 60, 1.35f);
        meadow.ScatterSmall(2, Meadow.ChooseForGrass);
        meadow.ScatterOnBeach(2.5f, Meadow.ChooseForBeach);
        return [.. meadow.Root.Children.SelectMany(static thing => thing.Children.Count > 0 && thing.Name is "Pine" or "Boulder" ? thing.Children : [thing])
            .Select(static thing => (thing.Name, new Vector2(thing.Transform.Position.X, thing.Transform.Position.Z), thing.Transform.LocalScale.X))];
    }
}
