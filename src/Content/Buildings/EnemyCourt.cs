using Keepshore.Content.Clips;
using Keepshore.Content.Effects;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Symbols;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Shell.Cameras;
using Keepshore.Game.Visuals;

namespace Keepshore.Content.Buildings;

/// <summary>The court where the hero captures an island: his soldiers line up behind him, the flag and the banners change, and the window of the victory opens.</summary>
public static class EnemyCourt
{
    private const float ZoneSize = 4;

    /// <summary>Relative to the foot of the flag.</summary>
    private static readonly Vector3 BannerPlace = new(0, -.65f, -.82f);

    private static readonly CaptureStep[] Capture =
    [
        new(.1f, static court => court.LineUp()),
        new(1, static court => court.ShowRewardFX()),
        new(2.7f, static court => court.Cheer()),
        new(3.8f, static court => court.ShowVictoryUI()),
    ];

    /// <param name="look">Faces −z, with a passage through its middle.</param>
    public static SceneObject Make(string guid, Solid look)
    {
        var court = new SceneObject("Castle", new MapGuid(guid));
        court.Add(new SceneObject("Look", new Model(look) { CastsShadow = true }, new FadingWalls()));
        foreach (int side in SolidBuilder.Sides)
        {
            Put(new SceneObject("Wall", new Obstacle(Shape.Box(new Vector3(3.9f, 4, 1.6f)))), side * 2.95f, 0, 1.5f);
            Put(new SceneObject("Side wall", new Obstacle(Shape.Box(new Vector3(.5f, 4, 4)))), side * 4.7f, 0, -.4f);
        }
        // Keeps people out of the gap between gatehouse and keep, where the camera wouldn't see them.
        Put(new SceneObject("Ward", new Obstacle(Shape.Box(new Vector3(9.8f, 4, 2.4f)))), 0, 0, 3.5f);
        var barrier = Put(new SceneObject("Barrier", new Obstacle(Shape.Box(new Vector3(2.2f, 4, 1.6f)))), 0, 0, 1.5f);

        var flags = Put(new SceneObject("Flags", new Animator(ThingMotions.Flags)), 0, 3.4f, 1.6f);
        flags.Add(new SceneObject(ThingClips.OldFlag, new Model(Parts.Flag(Palette.RedDark, 2.6f))));
        flags.Add(new SceneObject(ThingClips.OldBanners, new Model(RaiderHomes.Banners(Palette.RedDark))).At(BannerPlace));
        var feast = flags.Add(new SceneObject("Feast") { IsActive = false });
        feast.Add(new SceneObject(ThingClips.NewFlag, new Model(Parts.Flag(Palette.Blue, 2.6f))));
        feast.Add(new SceneObject(ThingClips.NewBanners, new Model(RaiderHomes.Banners(Palette.Blue))).At(BannerPlace));
        feast.Add(Celebrations.MakeFirework(balls: 10)).Transform.LocalPosition = new Vector3(0, -2, 3);

        // The capture ends the stay on the island. So the mark lies before the court, where the hero hardly stands when the keep falls, and its pause lets a player who only
        // turns round here go on looking for hidden things.
        var zone = new TriggerZone
        {
            CanvasTriggerZone = GroundMarks.Use(SymbolBook.Flag, ZoneSize), Use = ZoneUse.Opens, useStopToActivateTimer = true, stopToActivateTime = .6f,
        };
        Put(new SceneObject("Capture", new TriggerVolume(Spots.Square(ZoneSize)), zone), 0, 0, -6).Add(zone.CanvasTriggerZone.Object);
        var camera = new VirtualCamera { Priority = 1, Offset = new Vector3(0, 8.5f, -21), Angles = new Vector3(21, 0, 0) };
        court.Add(new SceneObject("Capture camera", camera) { IsActive = false });
        camera.Follow(flags);
        var parade = Put(new SceneObject("Parade"), 0, 0, -1.5f);
        parade.Transform.LocalAngles = new Vector3(0, 180, 0);
        court.Add(new CompleteLevelTriggerZone("Castle")
        {
            IsEnemy = true,
            TriggerZone = zone,
            PlayerMainExitPoint = Put(new SceneObject("Before the parade"), 0, 0, -3.6f),
            Parade = parade,
            Capture = Capture,
            VirtualCamera = camera,
            Barrier = barrier,
            VictoryEffects = feast,
            FeedbackCastleCapture = new Feedback { Shake = .15f },
        });
        return court;

        SceneObject Put(SceneObject part, float x, float y, float z) => court.Add(part.At(x, y, z));
    }
}
