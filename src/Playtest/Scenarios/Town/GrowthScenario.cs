/*
 * Photographs the island in three stages of growth with a temporary camera. Play calls Show with
 * rising castle levels, and Show raises the buildings of a prepared game before it takes two
 * pictures from above and one for each entry of Views. TakePictureFrom sets up the camera, clears
 * the view, takes the picture and puts everything back. The stages must stay in ascending order,
 * since Show only raises levels and never lowers them.
 */
using System.Numerics;
using Keepshore.Engine.Atmospheres;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Display;
using Keepshore.Engine.Objects;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Town;

/// <summary>Shows the home island at castle levels 1, 3 and 6: from above, and part by part at the angle of play.</summary>
internal sealed class GrowthScenario() : BuilderScenario(PreparedGame.FirstIsland)
{
    /// <summary>Distance of the camera, as a share of the distance in play.</summary>
    private const float DistanceShare = .75f;

    /// <summary>
    /// The second coordinate is the world's Z, not its height: "green" at (2, -17) becomes the
    /// ground point (2, 0, -17). The names end up in the picture names, such as "3-green".
    /// </summary>
    private static readonly (string Name, Vector2 Place)[] Views =
    [
        ("green", new(2, -17)), ("castle", new(0, -2)), ("east", new(23, 0)), ("north", new(-3, 21)), ("west", new(-22, -2)),
        ("stonehill", new(40, -3)), ("fields", new(1, 40)), ("ruins", new(-41, -2)),
    ];

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Show(castle: 1, PreparedGame.FirstIsland);
        Show(castle: 3, PreparedGame.SecondChapter);
        Show(castle: 6, PreparedGame.LateGame);
        Player.WalkTo(0, -24);
        Player.Wait(12);
        // Taken after the hero has walked to the place and 12 seconds have passed, so that people
        // have time to gather.
        TakePictureFrom("6-muster", new Vector3(2, 0, -18) + Viewpoint.NormalOffset * DistanceShare, Viewpoint.NormalAngles);
    }

    private void Show(int castle, PreparedGame game)
    {
        // The castle is appended, so it is handled after the stage's own list. For castle 3, a
        // castle at level 1 is raised to 3, while one already at 3 or higher is left alone.
        foreach (var (id, level) in game.Buildings.Append(new("Castle", castle)))
        {
            if (Find(id) is var building && building.Level < level)
                building.LevelUp(level);
        }
        Player.Wait(1);
        TakePictureFrom($"{castle}-above", new Vector3(0, 104, -52), new Vector3(66, 0, 0));
        TakePictureFrom($"{castle}-village", new Vector3(1, 44, -32), new Vector3(66, 0, 0));
        foreach (var (name, place) in Views)
            TakePictureFrom($"{castle}-{name}", new Vector3(place.X, 0, place.Y) + Viewpoint.NormalOffset * DistanceShare, Viewpoint.NormalAngles);
    }

    /// <summary>
    /// Takes one picture from a fixed place. The list of canvases holds just those visible at the
    /// start, and it is complete before they are hidden, so the ones that were hidden already don't
    /// appear afterwards.
    /// </summary>
    private void TakePictureFrom(string name, Vector3 from, Vector3 angles)
    {
        // The high priority lets this camera win over the one in play, and the zero blend avoids a
        // slow transition that the short wait below wouldn't cover. Signs are masked out of its
        // layers.
        var camera = new SceneObject("Growth camera", new VirtualCamera { Priority = 100, Blend = 0, Layers = Layers.World & ~Layers.Signs }).At(from);
        camera.Transform.LocalAngles = angles;
        Player.Loop.Scene.Add(camera);
        // Canvases and haze would hide a part of the island.
        var canvases = Player.Loop.Scene.FindAll<Canvas>().Where(static canvas => canvas.IsVisible).ToList();
        var air = Player.Loop.Scene.FindAll<Atmosphere>().Single();
        float haze = air.HazeLimit;
        canvases.ForEach(static canvas => canvas.IsVisible = false);
        air.HazeLimit = 0;
        // Gives the game time to draw with the new camera, without canvases and haze, before the
        // picture.
        Player.Wait(.1f);
        Shot(name);
        canvases.ForEach(static canvas => canvas.IsVisible = true);
        air.HazeLimit = haze;
        // Without this, the cameras of earlier pictures would pile up in the scene with equal
        // priority.
        camera.Destroy();
    }
}
