using Keepshore.Content.Effects;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Props;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Visuals;

namespace Keepshore.Content.Buildings;

/// <summary>The ballista: its bolts, its zone and signs, and the camera for shooting.</summary>
public static class BallistaPost
{
    private const float ZoneSize = 2.8f;

    /// <summary>What it can shoot.</summary>
    public static readonly IReadOnlyList<WeaponData> Bolts =
    [
        MakeBolt("BallistaBolt", Projectiles.Bolt, Arms.Bolt, Strikes.Impact),
        MakeBolt("BallistaFireBolt", Projectiles.FireBolt, Arms.FireBolt, Strikes.FireImpact),
    ];

    private static readonly Solid Dot = new SolidBuilder().At(0, -.1f, 0).Ball(.1f, 1, 3, Palette.Lamplight).Build("Dot");

    public static Component[] Make(SceneObject building)
    {
        var zone = Spots.AddClaim(building, "Shooter", new Vector2(0, -(Army.Ballista.Depth + ZoneSize) / 2), SymbolBook.Aim, ZoneSize);
        zone.CanvasTriggerZone!.Stay = (ZoneSigns.AddName(zone.Object, "building_caption_BuildingBallista"), static () => true);
        var ring = Hidden("Target ring");
        ring.Add(new Model(Bits.Ring) { Glow = new Vector3(.4f, .1f, 0), Tint = Palette.Red.WithAlpha(.55f) });
        // Houses that hide the ring only take on some red, so that it doesn't seem to lie in front of them or on them.
        ring.Add(new Silhouette(0x882C24, 0xFF9A8C));
        var camera = new VirtualCamera
        {
            Priority = 1, Offset = new Vector3(0, 11, -22), Angles = new Vector3(25, 0, 0), FieldOfView = 44, Damping = new Vector3(.8f),
        };
        var sight = building.Add(new SceneObject("Sight"));
        camera.Follow(sight);
        var xp = XpBars.Make(new Vector2(.5f));
        xp.Object.IsActive = false;
        var xpSign = building.Add(WorldSigns.AtBuilding("Growth", XpBars.Size.X, XpBars.Size.Y, lift: 3.6f));
        xpSign.Add(xp.Object);
        xpSign.Add(new LocalizationHelper());
        return
        [
            new OcWeaponSelector([.. Bolts.Select(bolt => new WeaponSelectorData(bolt, building))]),
            new OcBallista
            {
                ActivateTriggerZone = zone,
                Camera = Hidden("Shooter camera").Add(camera),
                Sight = sight,
                TargetIndicator = ring.Add(new BallistaTargetIndicator()),
                Trajectory = MakeLine(Hidden("Line")),
                CanvasInfo = MakeSign(zone.Object),
                LevelView = xp,
                SpeedBallistaRotate = 6,
                SpeedTargetMove = 16,
                FeedbackShot = new Feedback { Shake = .15f, Seconds = .25f },
                FeedbackBulletHit = new Feedback { Shake = .5f, Seconds = .6f },
            },
        ];

        SceneObject Hidden(string name) => building.Add(new SceneObject(name) { IsActive = false });
    }

    /// <summary>Makes a bolt that rises by a fifth of the distance to its target, and is slowest at the top.</summary>
    private static WeaponData MakeBolt(string id, Template<BulletFly> bullet, Solid look, Template<SceneObject> impact) => new(id)
    {
        AttackSettings = new RangeAttackSettings(new(bullet)
        {
            Speed = 42,
            AnimationCurve = static share => .8f * share * (1 - share),
            SpeedAnimationCurve = static share => 1 - .5f * MathF.Sin(share * MathF.PI),
            AlwaysHit = true,
            MaxLifeTime = 6,
            StartAttackRandomDelay = 0,
            ShouldUseSplashDamage = true,
            SplashVfx = impact,
        }),
        WeaponView = new Template<WeaponView>(id, () =>
        {
            var bolt = new SceneObject("", new Model(look));
            bolt.Transform.LocalAngles = new Vector3(90, 0, 0);
            return bolt.Add(new WeaponView());
        }),
    };

    private static TrajectoryLine MakeLine(SceneObject line)
        => line.Add(new TrajectoryLine([.. Enumerable.Range(0, 40).Select(_ => line.Add(new SceneObject("Dot", new Model(Dot) { Glow = new Vector3(.3f) })))]));

    /// <summary>
    /// Makes the sign with the time until the next free run, and the price of a run until then. It has no plate, which would look like a button. While a run
    /// is free, the mark on the ground says enough.
    /// </summary>
    private static UiCanvasMachineView MakeSign(SceneObject zone)
    {
        const float Size = 92, PriceWidth = 40;
        var sign = zone.Add(WorldSigns.AtBuilding("Wait", 420, Size + 20, lift: 2.9f));
        var paid = sign.Add(new SceneObject("Paid", Rect.Filling()) { IsActive = false });
        var (time, payment) = (Texts.Light(60), GiftButtons.Payment(Size));
        var row = paid.Add(new SceneObject("Row", Rect.Filling(), new Row { Spacing = 14, Padding = new Edges(0, 0, PriceWidth, 0) }));
        row.Add(new SceneObject("Time", Rect.Sized(190, Size), time));
        row.Add(payment.Object);
        payment.Ticket.Add(new SceneObject("Price", Rect.At(1, .5f, PriceWidth, Size, new(PriceWidth + 6, 0)), Texts.Light(60, "1")));
        return sign.Add(new UiCanvasMachineView { rewardedRoot = paid, payment = payment, textCooldown = time });
    }
}
