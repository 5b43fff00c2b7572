using Keepshore.Content.Clips;
using Keepshore.Content.Effects;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Sounds;
using Keepshore.Content.Symbols;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Data;
using Keepshore.Game.Visuals;

namespace Keepshore.Content.Buildings;

/// <summary>
/// The court where the hero captures an island. Its gatehouse has fallen with the keep. He walks to where his flags rise, and the window of the victory
/// opens.
/// </summary>
public static class EnemyCourt
{
    /// <summary>Distance from the court's middle to the gatehouse, in metres.</summary>
    public const float ToGate = 1.6f;

    /// <summary>Position of the raiders' chest, relative to the court's middle.</summary>
    public static readonly Vector2 ChestPlace = new(6.4f, -2.5f);

    /// <summary>Position of the mark of the capture. It lies on the other side of the court, so that no way to the chest leads over it.</summary>
    private static readonly Vector2 MarkPlace = new(-7.4f, -1.8f);

    private const float ZoneSize = 4;

    private static readonly Solid
        Flag = new SolidBuilder().At(0, 0, 0, 0, 2).Add(Parts.Flag(Palette.Blue, 2.6f)).Build("Victor's flag"),
        WallFlags = MakeWallFlags();

    private static readonly CaptureStep[] Capture =
    [
        new(.1f, static court => court.MoveMainCharacterToBuilding()),
        new(1, static court => court.ShowRewardFX()),
        new(2.7f, static court => court.Cheer()),
        new(3.8f, static court => court.ShowVictoryUI()),
    ];

    /// <param name="look">Faces −z.</param>
    public static SceneObject Make(string guid, Solid look)
    {
        var court = new SceneObject("Castle", new MapGuid(guid));
        court.Add(new SceneObject("Look", new Model(look) { CastsShadow = true }, new FadingWalls()));
        foreach (int side in SolidBuilder.Sides)
            Put(new SceneObject("Side wall", new Obstacle(Shape.Box(new Vector3(.5f, 4, 2)))), side * 4.7f, .6f);
        var barrier = Put(new SceneObject("Barrier", new Obstacle(Shape.Upright(.6f, 4))), 0, ToGate);
        var flags = Put(new SceneObject("Flags", new Animator(ThingMotions.Flags)) { IsActive = false }, 0, ToGate);
        flags.Add(new SceneObject(ThingClips.Flag, new Model(Flag) { CastsShadow = true }));
        flags.Add(new SceneObject(ThingClips.WallFlags, new Model(WallFlags) { CastsShadow = true }));
        flags.Add(Celebrations.MakeFirework(balls: 10)).Transform.LocalPosition = new Vector3(0, 1.4f, 3);

        var zone = Spots.Put(court, "Capture", MarkPlace, Spots.Square(ZoneSize),
            new TriggerZone { CanvasTriggerZone = GroundMarks.Take(SymbolBook.Flag, ZoneSize), stopToActivateTime = Delays.Capture });
        var camera = new VirtualCamera { Priority = 1, Offset = new Vector3(0, 11.9f, -21), Angles = new Vector3(21, 0, 0) };
        court.Add(new SceneObject("Capture camera", camera) { IsActive = false });
        camera.Follow(flags);
        var exit = Put(new SceneObject("Before the flags"), 0, -3.6f);
        exit.Transform.LocalAngles = new Vector3(0, 180, 0);
        court.Add(new OcCastle());
        court.Add(new CompleteLevelTriggerZone("Castle")
        {
            IsEnemy = true,
            TriggerZone = zone,
            PlayerMainExitPoint = exit,
            Capture = Capture,
            VirtualCamera = camera,
            Barrier = barrier,
            VictoryEffects = flags,
            SoundVictory = BattleSounds.Capture,
            FeedbackCastleCapture = new Feedback { Shake = .15f },
        });
        return court;

        SceneObject Put(SceneObject part, float x, float z) => court.Add(part.At(x, 0, z));
    }

    /// <summary>Makes the flags at the front ends of both side walls. Their origin is the foot of the large flag.</summary>
    private static Solid MakeWallFlags()
    {
        var builder = new SolidBuilder();
        foreach (int side in SolidBuilder.Sides)
            builder.At(side * 4.7f, 1.3f, -1.7f, 0, 1.2f).Add(Parts.Flag(Palette.Blue, 1.6f));
        return builder.Build("Wall flags");
    }
}
