using Keepshore.Content.Buildings;
using Keepshore.Content.Effects;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using R3;

namespace Keepshore.Content.Levels.Islands;

/// <summary>Dark clouds round a keep, which hide its court from afar. They are no obstacle.</summary>
internal static class StormClouds
{
    private static readonly Colour Light = 0xB9C2D2, Dark = 0x959FB5;

    private static readonly Solid Cloud = new SolidBuilder()
        .At(0, 0, 0).Ball(1.35f, .62f, 1, Light).At(1.5f, 0, .1f).Ball(1, .62f, 2, Light).At(-1.45f, 0, 0).Ball(1.1f, .6f, 3, Light)
        .At(2.5f, .05f, 0).Ball(.55f, .66f, 4, Dark).At(-2.5f, .05f, .1f).Ball(.6f, .62f, 5, Dark)
        .At(.6f, -.1f, -.95f).Ball(.8f, .56f, 6, Dark).At(-.7f, -.1f, -.8f).Ball(.7f, .56f, 7, Dark).Shaded(1.4f, .8f).Build("StormCloud");

    /// <summary>Positions relative to the middle of the court.</summary>
    private static readonly Vector3[] Places =
    [
        new(-7.5f, 5.4f, -2), new(-3.6f, 5.9f, -3.2f), new(.4f, 5.3f, -2.4f), new(4.4f, 6, -3), new(8, 5.5f, -1.6f),
        new(-5.8f, 6.2f, 1.6f), new(-1.6f, 5.8f, 1.2f), new(2.6f, 6.3f, 1.8f), new(6.4f, 5.9f, 2.2f), new(0, 6.6f, 4.4f),
    ];

    /// <summary>Size of the area round the court where the hero clears the clouds, in metres.</summary>
    private static readonly Vector2 Approach = new(44, 18);

    /// <param name="gate">Its first level clears the clouds.</param>
    /// <param name="reach">The area that the ballista can aim at before the battle, with and without clouds.</param>
    /// <param name="wholeReach">The area that it can aim at while soldiers fight.</param>
    public static SceneObject Make(string guid, BuildingView gate, SceneObject reach, SceneObject wholeReach)
    {
        var thing = new SceneObject("StormClouds", new MapGuid(guid));
        var clouds = thing.Add(new SceneObject("Clouds"));
        foreach (var (i, place) in Places.Index())
            clouds.Add(new SceneObject("Cloud", new Model(Cloud)).At(place.X, place.Y, place.Z, yaw: i * 67 % 50 - 25));
        // Any lower, the ground would cut a line through it.
        var mist = thing.Add(WeatherEffects.CourtMist.Make().At(0, 2.4f, -2.5f));
        // A hero who has run past the towers must see what he fights.
        Spots.AddNear(thing, "Approach", Approach).OnActivate.Take(1).Subscribe(_ => gate.LevelUp()).TiedTo(thing);
        thing.Add(new OcOpenIsland
        {
            SortOrder = 1, OpenIslandCameraTargetPoint = thing, BallistaTargetPoint = reach, BallistaTargetIndicatorMoveZones = [reach],
            BallistaBattleZones = [wholeReach], CloudIslandRoot = clouds, hideObjects = [mist],
        });
        thing.Add(gate);
        return thing;
    }
}
