using Keepshore.Content.Levels.Islands;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Battle.Map;
using static Keepshore.Content.Symbols.SymbolShapes;

namespace Keepshore.Content.Windows.Map;

/// <summary>The lands of the map, the routes between their islands, and the pictures on them.</summary>
internal static class MapArt
{
    /// <summary>Width of the strip in which the islands of a land lie, beside the card.</summary>
    private const float Width = 1160;

    private const float IslandPitch = 34, IslandYaw = 18;

    /// <summary>Minimum height from one group of waves to the next.</summary>
    private const float WaveGap = 210;

    /// <summary>Colours of the water at the start of the map, where its lands meet, and at its end.</summary>
    public static readonly Colour Shallow = 0x6FD3D8, Open = 0x45ACCB, Deep = 0x37689A;

    public static readonly Picture Flag = new ModelPicture(static () => Parts.Flag(Palette.Blue), yaw: 0, pitch: 0);

    /// <summary>The pictures of the first island, which replace missing ones.</summary>
    public static readonly Picture
        DefaultKeep = Portray(static () => MapIslands.Keep(IslandPlans.All[0])),
        DefaultGround = Portray(static () => MapIslands.Ground(IslandPlans.All[0]));

    /// <summary>The route from the last island of a land to its upper edge.</summary>
    public static readonly Symbol Route = new("map_route", Width, 240, [.. Dots(240, new(560, 0), new(470, 120), new(360, 240))]);

    public static void AddTo(AssetStore assets)
    {
        Add("map_near", Land("map_near", 1390, Water(Open, Shallow), [new(290, 190), new(810, 380), new(330, 650), new(850, 880), new(560, 1150)]));
        Add("map_far", Land("map_far", 1010, Water(Deep, Open), [new(330, 190), new(820, 440), new(420, 740)], from: [new(360, 0)]));
        Add(Route.Name, Route);
        foreach (var plan in IslandPlans.All)
        {
            string name = plan.Scene[(plan.Scene.IndexOf('_') + 1)..];
            Add($"spot_{name}", Portray(() => MapIslands.Ground(plan)));
            Add($"keep_{name}", Portray(() => MapIslands.Keep(plan)));
        }

        void Add(string name, object asset) => assets.Add($"{UiMap2DViewPresenter.Folder}/{name}", asset);
    }

    /// <param name="islands">Centres of the islands relative to the lower left corner, in the order in which the player reaches them.</param>
    /// <param name="from">Where the route from the previous land enters; empty for the first land.</param>
    private static Template<UiMapBackground> Land(string name, float height, RoundedBox water, Vector2[] islands, params Vector2[] from) => new(name, () =>
    {
        var land = new SceneObject(name, Rect.Sized(0, height));
        // Covers the lower edge of the next land, or a line of the background would show between them.
        land.Add(new SceneObject("Water", Rect.Filling(top: -2), new Image(water) { StopsPresses = false }));
        var strip = land.Add(new SceneObject("Islands", Rect.At(.5f, 0, Width, height, new(-IslandWindow.CoveredWidth / 2, 0))));
        // Waves lie on the left and on the right in turn. With an even number, this continues in the next land.
        int waves = (int)(height / WaveGap / 2) * 2;
        // The columns beside the strip fill wide windows, and the waves below the first land upright ones.
        for (int i = from.Length > 0 ? 0 : -waves; i < waves; i++)
        {
            for (int column = -(i & 1); column <= 3; column += 2)
                strip.Add(new SceneObject("Waves", Rect.At(0, 0, 600, 160, new(column * 740 - 90, i * height / waves)), Icons.Of(LoadingArt.Waves)));
        }
        strip.Add(new SceneObject("Ways", Rect.Filling(), Icons.Of(new Symbol(name, Width, height, [.. Dots(height, [.. from, .. islands])]))));
        var connector = Icons.Of(null);
        strip.Add(new SceneObject("Connector", Rect.At(.5f, 1, Width, 240), connector));
        var spots = new SceneObject[islands.Length];
        // Islands higher up are further away, so they are drawn first.
        for (int i = islands.Length - 1; i >= 0; i--)
            spots[i] = strip.Add(new SceneObject("Spot",
                new Rect { AnchorMin = default, AnchorMax = default, SizeDelta = default, AnchoredPosition = islands[i] }));
        return land.Add(new UiMapBackground { imageConnector = connector, uiMapCastleView = spots });
    });

    private static RoundedBox Water(Colour top, Colour bottom) => new() { Top = top, Bottom = bottom, Rounding = 0, Shine = 0 };

    private static ModelPicture Portray(Func<Solid> solid) => new(solid, IslandYaw, IslandPitch);

    /// <summary>Returns a dotted line through points, relative to the lower left corner.</summary>
    private static IEnumerable<SymbolPath> Dots(float height, params Vector2[] points)
    {
        const float Gap = 34;
        foreach (var (from, to) in points.Zip(points.Skip(1)))
        {
            var (offset, bend) = (to - from, new Vector2(from.Y - to.Y, to.X - from.X) * .12f);
            int count = (int)(offset.Length() / Gap);
            for (int i = 0; i < count; i++)
            {
                // Each line begins and ends with half a gap, so that no dot lies on the border between two lands.
                float share = (i + .5f) / count;
                var dot = from + offset * share + bend * MathF.Sin(share * MathF.PI);
                yield return Fill(Circle(dot.X, height - dot.Y, 7), Colour.White.WithAlpha(.75f));
            }
        }
    }
}
