/*
 * Makes buildings, people, goods and other content and checks the results. Most tests end in
 * AssertValid, which examines the vertices of one solid; the others compare names, event times or
 * the movement of body parts. The tests walk whole lists or, by reflection, an assembly, so
 * content added there is checked without a change here.
 */
using System.Reflection;
using Keepshore.Content;
using Keepshore.Content.Buildings;
using Keepshore.Content.Clips;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Goods;
using Keepshore.Content.Models.People;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Xunit;

namespace Keepshore.Game.Tests.Content;

public sealed class ModelTests
{
    [Fact]
    public void EveryBuildingHasAValidLookForEachLevel()
    {
        foreach (var look in HomeBuildings.All.Select(static plan => plan.Look))
        {
            // Level 0 has a solid too, so a look with 3 levels gives 4 to check.
            for (int level = 0; level <= look.Levels; level++)
                AssertValid(look[level]);
        }
    }

    [Fact]
    public void NothingStandsWhereGoodsPileUp()
    {
        // The foundation of a wall may touch the pallet.
        const float Low = .5f, High = 1.5f, Step = .1f;
        foreach (var look in HomeBuildings.All.Select(static plan => plan.Look).Where(static look => look.Pile is not null))
        {
            var (min, max) = (look.Pile!.Value - Pile.Pallet / 2, look.Pile.Value + Pile.Pallet / 2);
            for (int level = 1; level <= look.Levels; level++)
            {
                for (float height = Low; height < High; height += Step)
                {
                    // Each probe is a line across the pallet along X. Moving it by 10 cm in height
                    // and in Z covers the space of the pile.
                    for (float z = min.Y; z <= max.Y; z += Step)
                        Assert.False(look[level].Intersects(new(min.X, height, z), new(max.X, height, z)), $"{look.Id} at level {level}");
                }
            }
        }
    }

    [Fact]
    public void EveryPersonHasAValidLook()
        => Assert.All(PeopleLooks.All, look => Assert.All(look.Make().FindAll<Model>(), part => AssertValid(part.Solid)));

    [Fact]
    public void EveryCurrencyHasAPiece()
    {
        var assets = new AssetStore();
        ContentAssets.AddTo(assets);
        Assert.All(assets.LoadAll<CurrencyData>(CurrencyData.Folder), currency => AssertValid(Pieces.Of(currency.Id)));
    }

    [Fact]
    public void EveryTemplateAndSolidCanBeMade()
    {
        // The static fields of an open generic type can't be read; GetValue would throw.
        foreach (var field in typeof(Palette).Assembly.GetTypes().Where(static type => !type.ContainsGenericParameters)
            .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public)))
        {
            switch (field.GetValue(null))
            {
                case Solid solid:
                    AssertValid(solid);
                    break;
                case ITemplate template:
                    Assert.Equal(template.Name, template.Make().Name);
                    break;
            }
        }
    }

    [Fact]
    public void EveryStrikeLandsOnce()
    {
        var strikes = PeopleMotions.All.Clips.Where(clip => clip.Name.Contains("Strike")).ToList();
        // Assert.All passes on an empty list, so renamed clips would otherwise go unnoticed.
        Assert.NotEmpty(strikes);
        // Both limits are strict: a blow at 0, or exactly at the end of the clip, doesn't count as
        // the one that is needed.
        Assert.All(strikes, clip => Assert.Single(clip.Events, moment => moment.Name == ClipEvents.Attack && moment.Time > 0 && moment.Time < clip.Length));
    }

    [Fact]
    public void HipsStayAttachedToLegs()
    {
        const float MaxGap = .12f;
        foreach (var clip in PeopleMotions.All.Clips)
        {
            // The lower leg counts. With the hips at .2 and the legs at .15 and .05, the gap is
            // .15, which is too much.
            for (float time = 0; time < clip.Length; time += .04f)
                Assert.True(RiseOf("Hips", time) - MathF.Min(RiseOf("LeftLeg", time), RiseOf("RightLeg", time)) < MaxGap, $"{clip.Name} at {time}");

            // A part without a track in this clip counts as not moved, so its rise is 0.
            float RiseOf(string part, float time) => clip.Tracks.FirstOrDefault(track => track.Part == part)?.At(time).Move.Y ?? 0;
        }
    }

    private static void AssertValid(Solid solid)
    {
        Assert.False(solid.Vertices.IsEmpty, solid.Name);
        // A NaN fails both conditions, since IsFinite rejects it and a comparison with it is
        // false.
        foreach (var vertex in solid.Vertices)
            Assert.True(float.IsFinite(vertex.Position.Length()) && MathF.Abs(vertex.Normal.Length() - 1) < .01f, $"{solid.Name} has a flat triangle");
    }
}
