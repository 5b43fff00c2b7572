using Keepshore.Content.Clips;
using Keepshore.Content.Effects;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Props;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Looks;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Data;
using Keepshore.Game.Visuals;
using Keepshore.Game.Visuals.Clips;
using R3;

namespace Keepshore.Content.Buildings;

/// <summary>Makes a building: its looks, its zones, and what stands there during construction.</summary>
public static class BuildingSite
{
    /// <summary>
    /// Width and depth of the zone round a price in which the player gets help with it, or can shorten the work, in metres. It reaches farther in front, where
    /// the price serves the hero while the goal leads there.
    /// </summary>
    private static readonly Vector2 NearZoneSize = new(5, 6);

    /// <summary>Radius of the corners that people walk round, in metres. A hero who brushes a corner gets past it.</summary>
    private const float CornerRadius = .6f;

    /// <summary>Time for which the camera shows each place that a building has opened, in seconds.</summary>
    private const float SecondsPerView = 1;

    /// <summary>A signpost grows out of the ground.</summary>
    private static readonly OvroAnimationClip PopUp = new(.4f, static post => share => post.Transform.LocalScale = new Vector3(1, share, 1))
    {
        Ease = Eases.OutBack,
    };

    private static readonly Feedback Thud = new() { Shake = .2f, Seconds = .35f }, Nudge = new() { Shake = .12f };

    public static SceneObject Make(BuildingPlan plan)
    {
        var look = plan.Look;
        // During construction the scaffold stands in place of the look, whose obstacles are then off too, so it has an obstacle of its own.
        var scaffold = new SceneObject("Scaffold", new Animator(ThingMotions.Scaffold), MakeObstacle(look), new FadingWalls()) { IsActive = false };
        scaffold.Add(Scaffolds.Make(look.Width, look.Depth));
        var dust = scaffold.Add(Strikes.Sawdust.Make());
        var building = new SceneObject(look.Id, new BuildingView(look.Id)
        {
            ActivateOnStart = plan.StandsFromStart, NedTransferLevel = plan.StandsOnIslands, ConstructionView = scaffold, ConstructionDust = dust,
            FeedbackBuild = Thud, FeedbackUpgrade = Nudge, FeedbackAvailableForBuilding = Nudge,
        }, new MapGuid(plan.Guid));
        building.Add(scaffold);
        var shown = building.Add(MakeLook(look));
        if (plan.Green is { } green)
            building.Add(MakeGreen(green.Look, shown.Require<LevelView>()).At(green.Middle));
        building.Add(BuildingCameras.CloseUp(building, look));
        AddZones(building, plan);
        if (plan is { Pile: { } pile, PileFront: { } front, Look.Pile: { } pallet })
            building.Add(pile.Make(building, pallet, front));
        foreach (var role in plan.Roles(building))
            building.Add(role);
        return building;
    }

    /// <summary>Makes the looks of all levels. The building shows the one of its own level.</summary>
    private static SceneObject MakeLook(BuildingLook look)
    {
        // A passage, such as a gate, blocks the way until it is built, and then only with its posts. Other buildings become obstacles when they are built.
        var unbuilt = look.IsPassage ? new SceneObject("Barrier", MakeObstacle(look)) : new SceneObject("Free");
        var built = new SceneObject("Footprint",
            look.IsPassage ? [.. look.Posts.Select(static post => new Obstacle(Shape.Capsule(.4f, 2, new(post.X, 1, post.Y))))]
            : [MakeObstacle(look)]) { IsActive = false };
        var looks = new SceneObject(ThingClips.Look);
        var levels = Enumerable.Range(0, look.Levels + 1).Select(level => new LevelViewVo
        {
            instantiatePrefabs = [new Template<SceneObject>($"{look.Id}{level}", () => level == 0 ? MakePlot(look) : MakeWalls(level))],
            showGeometry = [level == 0 ? unbuilt : built],
            hideGeometry = [level == 0 ? built : unbuilt],
        });
        var view = new SceneObject("Levels", new LevelView([.. levels], looks), new Animator(ThingMotions.Building), new AnimationHelper());
        view.Add(looks);
        view.Add(unbuilt);
        view.Add(built);
        return view;

        SceneObject MakeWalls(int level)
        {
            var walls = MakeBuilt(look, level);
            // Planks to walk on stay, or the hero would seem to stand in the water.
            if (look.Decks.Count == 0)
                walls.Add(new FadingWalls());
            return walls;
        }
    }

    /// <param name="followed">The view of the building whose level the green follows.</param>
    private static SceneObject MakeGreen(BuildingLook look, LevelView followed)
    {
        // Keeps people from walking through the middle.
        const float MiddleRadius = 1;
        var green = new SceneObject(look.Id, new Obstacle(Shape.Upright(MiddleRadius, 2)));
        var levels = Enumerable.Range(0, look.Levels + 1)
            .Select(level => new LevelViewVo { instantiatePrefabs = [new Template<SceneObject>($"{look.Id}{level}", () => MakeBuilt(look, level))] });
        var view = green.Add(new LevelView([.. levels], green));
        followed.OnLevelUpdate.Subscribe(view.SetLevel).TiedTo(green);
        return green;
    }

    private static Obstacle MakeObstacle(BuildingLook look)
    {
        var (centre, size) = look.Barrier ?? (default, new Vector2(look.Width, look.Depth));
        // The pallet lies at the front. The whole front is moved forward, since the hero would be caught at a corner.
        if (look.Pile is not null)
        {
            centre.Y = centre.Y - Pile.Clearance / 2;
            size.Y = size.Y + Pile.Clearance;
        }
        float radius = MathF.Min(CornerRadius, MathF.Min(size.X, size.Y) / 2);
        return new Obstacle(Shape.Box(new Vector3(size.X - 2 * radius, 4, size.Y - 2 * radius), new Vector3(centre.X, 0, centre.Y)) with { Radius = radius });
    }

    private static SceneObject MakePlot(BuildingLook look)
    {
        if (look.Stakes is not { } solid)
            return MakeLevel(look[0]);
        var (untouched, stakes) = (MakeLevel(look[0]), MakeLevel(solid, look.Earth));
        var plot = new SceneObject("", new PlotView(untouched, stakes));
        plot.Add(untouched);
        plot.Add(stakes);
        return plot;
    }

    private static SceneObject MakeBuilt(BuildingLook look, int level)
    {
        var built = MakeLevel(look[level], look.Decks);
        built.Add(FootShade.For(look[level]));
        if (look.Machine is { } machine)
            built.Add(machine(level));
        return built;
    }

    private static SceneObject MakeLevel(Solid solid, params IReadOnlyList<Shape> decks)
    {
        var level = new SceneObject("", new Model(solid) { CastsShadow = true });
        foreach (var chimney in solid.Outlets)
            level.Add(Smoke.Template.Make().At(chimney));
        foreach (var deck in decks)
            level.Add(new Deck(deck));
        return level;
    }

    private static void AddZones(SceneObject building, BuildingPlan plan)
    {
        var looks = building.Find<LevelView>()!;
        bool canBeUpgraded = plan.Upgrade != UpgradeMethod.None;
        if (plan.StandsFromStart && !canBeUpgraded)
            return;
        var timer = ZoneSigns.Timer();
        building.Add(timer.Object);
        if (!plan.StandsFromStart)
        {
            var required = plan.ShowsRequirement ? ZoneSigns.Required() : null;
            // The sign hangs in front of what closes the way, above the head of a person there.
            if (required is not null)
                building.Add(required.Object).Transform.LocalPosition += new Vector3(0, 0, -(plan.Look.Depth / 2 + 1));
            var lookout = plan.BuildCameraTarget is { } place ? AddPlace("Lookout", place) : null;
            building.Add(new OcBuildTrigger
            {
                // Nobody pays for a present, so only the camera needs its place.
                BuildTriggerZone = plan.IsPresent
                    ? Spots.AddNear(building, "Build", new Vector2(plan.Look.Width, plan.Look.Depth))
                    : Spots.AddPaid(building, "Build", plan.Front, ZoneSigns.New(), ZoneSigns.ZoneSize, Delays.Building, Spots.BeforePrice),
                ActivateUiTriggerZone = plan.IsPresent ? null : AddNear(plan.Front),
                UiTimerBuildingView = timer,
                CanvasRequiredLevel = required,
                AutoBuild = plan.IsPresent,
                BuildAction = ActionOf(plan),
                BuildActionCameraTarget = lookout,
                AnimatorBuildActionCamera = plan.Lock is { } close ? AddAt(0, close()).Require<Animator>() : null,
                FxBuildActionCamera = plan.BuildEffect,
                RootFxBuildActionCamera = lookout,
                FlyToTargets = [.. plan.PlacesToShow.Select(opened
                    => new FlyToTarget(AddPlace("Opened", opened.Middle), SecondsPerView, AddAt(1, MakeSignpost(opened.Signpost))))],
            });
        }
        if (canBeUpgraded)
        {
            bool isWindow = plan.Upgrade == UpgradeMethod.Window;
            building.Add(new OcUpgradeTrigger
            {
                UpgradeTriggerType = isWindow ? EUpgradeTrigger.Default : EUpgradeTrigger.DropZone,
                UpgradeAction = plan.Upgrade == UpgradeMethod.ShownZone ? EBuildingUpgradeAction.CastleExpand : EBuildingUpgradeAction.None,
                ShouldHighlightWhenUpgradeAvailable = plan.Upgrade == UpgradeMethod.ShownZone,
                UpgradeTriggerZone = isWindow
                    ? Spots.Add(building, "Upgrade", plan.Front, ZoneSigns.Next(opensWindow: true), ZoneSigns.ZoneSize)
                    : Spots.AddPaid(building, "Upgrade", plan.Front, ZoneSigns.Next(opensWindow: false), ZoneSigns.ZoneSize, Delays.Upgrade, Spots.BeforePrice),
                ActivateUiTriggerZone = isWindow ? null : AddNear(plan.Front),
                UiTimerBuildingView = timer,
            });
        }

        TriggerZone AddNear(Vector2 at) => Spots.AddNear(building, "Near price", NearZoneSize, at - new Vector2(0, (NearZoneSize.Y - NearZoneSize.X) / 2));

        SceneObject AddPlace(string name, Vector2 at) => building.Add(new SceneObject(name).At(at.X, 0, at.Y));

        // Adds a thing that is there only before the construction, at level 0, or only afterwards, at level 1 and above.
        SceneObject AddAt(int level, SceneObject thing)
        {
            thing.IsActive = level == 0;
            looks.OnLevelUpdate.Subscribe(shown => thing.IsActive = Math.Min(shown, 1) == level).TiedTo(thing);
            return building.Add(thing);
        }
    }

    private static SceneObject MakeSignpost(Vector2 at)
        => new SceneObject("Signpost", new Model(Yard.Signpost) { CastsShadow = true },
            new OvroAnimator(new KeyedClip("show", PopUp)) { PlayOnEnable = "show" }).At(at.X, 0, at.Y);

    private static EBuildingBuildAction ActionOf(BuildingPlan plan) => plan switch
    {
        { RisesInShow: true } => EBuildingBuildAction.CastleExpand,
        { BuildCameraTarget: not null } => EBuildingBuildAction.CameraTargetOutIn,
        { PlacesToShow.Count: > 0 } => EBuildingBuildAction.FlyToTarget,
        _ => EBuildingBuildAction.None,
    };
}
