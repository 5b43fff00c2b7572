using Keepshore.Content.Effects;
using Keepshore.Content.Levels;
using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Props;
using Keepshore.Content.Symbols;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;

namespace Keepshore.Content.Buildings;

/// <summary>The landing of every island: the places of the squads that sailed along, and in front of them the line where the battle begins.</summary>
public static class Landing
{
    private const float MarkSize = 4;

    /// <summary>Length and depth of the line where the battle begins, in metres.</summary>
    private const float LineLength = 44, LineDepth = 6.2f;

    /// <summary>Distance from the landing's middle to the line, in metres.</summary>
    private const float LineDistance = 6;

    /// <summary>The squads stand beside and behind the hero, so that he goes first.</summary>
    private static readonly (string Id, float X, float Z)[] Squads = [(Army.Spears.Id, -5, -1), (Army.Archers.Id, 5, -1), (Army.Heavies.Id, -5, -5.8f)];

    /// <summary>Buildings that have the same level as at home. The place of one that isn't built at home stays empty.</summary>
    private static readonly BuildingPlan[] FromHome =
    [
        PlanOf(Army.Ballista, 9, 3), PlanOf(Army.WeaponRack, -9.5f, -8.5f) with { Roles = GiftPosts.Rack },
        // Nobody should have to wait for the militia.
        PlanOf(Army.Militia, -10.3f, 4.8f) with { Roles = static yard => Barracks.Militia(yard, 5.4f, -.4f, interval: .4f) },
        PlanOf(Foods.Tavern, 14.2f, -5) with { Roles = static tavern => Barracks.Recruits(tavern, -5, -1.5f, yaw: 0, muster: new(-5.5f, -2.8f)) },
    ];

    private static readonly Vector2 ForgePlace = new(-12.5f, -1);

    /// <summary>Luggage from the boat, and flags at the line where the battle begins.</summary>
    private static readonly (Solid Look, float X, float Z, float Yaw)[] Props =
    [
        (Yard.Crate, 3.3f, -4.6f, 12), (Yard.Crate, 3.9f, -5.6f, -20), (Yard.Barrel, 2.9f, -5.7f, 0), (Yard.Sack, 4.3f, -4.4f, 40),
        (Parts.Flag(Palette.Blue, 2.4f), -3, LineDistance, 0), (Parts.Flag(Palette.Blue, 2.4f), 3, LineDistance, 0),
    ];

    /// <summary>Where the squads gather, relative to the landing's middle. Only small plants grow there.</summary>
    public static (Vector2 Min, Vector2 Max) Lawn => (new(-9, -11), new(9, 9));

    /// <summary>
    /// Makes the dashes from shore to shore where the battle begins, since the hero may also pass beside the flags. They leave out the painted mark.
    /// </summary>
    /// <param name="heightAt">Returns the height of the ground at a place relative to the landing's middle.</param>
    public static SceneObject MakeLine(Func<Vector2, float> heightAt)
    {
        const float Dash = 1.1f, Gap = .9f, Thickness = .05f, Dry = Terrain.WaterHeight + .1f;
        var dashes = new SolidBuilder();
        for (float x = (MarkSize + Dash) / 2 + Gap; x < LineLength / 2; x += Dash + Gap)
        {
            foreach (int side in SolidBuilder.Sides)
            {
                var place = new Vector2(side * x, LineDistance - MarkSize / 2);
                if (heightAt(place) is > Dry and var height)
                {
                    // The dark edge shows it on snow and salt, too.
                    dashes.At(place.X, height, place.Y).Box(Dash + .1f, Thickness / 2, .28f, Palette.Ink).Box(Dash, Thickness, .16f, Palette.Cream);
                }
            }
        }
        return new SceneObject("Battle line", new Model(dashes.Build("Battle line")));
    }

    /// <summary>Areas where no plants may grow, relative to the landing's middle.</summary>
    public static IEnumerable<(Vector2 Min, Vector2 Max)> Grounds =>
    [
        // The recruits with their mark, the luggage, and the forge. The camera looks from the south, where a tree would hide the forge's mark.
        (new(6, -12), new(12, -4)), (new(2, -6.5f), new(5, -3.5f)), (ForgePlace - new Vector2(3, 9), ForgePlace + new Vector2(3, 4.5f)),
        .. FromHome.Select(static plan => Meadow.Around(new(plan.X, plan.Z), new Vector2(plan.Look.Width + 1, plan.Look.Depth + 1) / 2)),
    ];

    /// <summary>Makes the landing. The hero stands in its middle and looks towards +z.</summary>
    /// <param name="forge">Key of the field forge in the save; null for a landing without one.</param>
    public static SceneObject Make(string? forge)
    {
        var landing = new SceneObject("Landing");
        foreach (var plan in FromHome)
            landing.Add(BuildingSite.Make(plan).At(plan.X, 0, plan.Z));
        if (forge is not null)
            landing.Add(FieldForge.Make(forge).At(ForgePlace.X, 0, ForgePlace.Y));
        foreach (var (look, x, z, yaw) in Props)
            landing.Add(new SceneObject(look.Name, new Model(look) { CastsShadow = true }).At(x, 0, z, yaw));
        foreach (var (id, x, z) in Squads)
        {
            var squad = landing.Add(new SceneObject(id));
            foreach (var role in Barracks.Squad(squad, x, z, yaw: 0))
                squad.Add(role);
            squad.Add(new BuildingView(id));
        }
        // combatStartByTriggerZone decides which of the two appears: the mark offers the battle, the line starts it as soon as the hero crosses it.
        var zone = Spots.Add(landing, "Battle", new Vector2(0, LineDistance), GroundMarks.Use(SymbolBook.Flag, MarkSize), MarkSize);
        // The hero crosses it when his ring touches the painted mark.
        var line = Spots.AddNear(landing, "Line", new Vector2(LineLength, LineDepth), new Vector2(0, LineDistance));
        line.Object.Add(GroundMarks.Use(SymbolBook.Flag, MarkSize).Object);
        landing.Add(new SceneObject("Start",
            new StartBattleTriggerZone { TriggerZone = zone, TriggerZoneAutoBattle = line, FXBattleStart = Celebrations.Ring }));
        return landing;
    }

    /// <summary>Makes the mark beside the boat, where the player can sail home.</summary>
    public static SceneObject MakeWayHome()
    {
        var shore = new SceneObject("Way home");
        return shore.Add(new StartBattleTriggerZone { TriggerZone = Spots.Add(shore, "Boat", default, SymbolBook.House), IsZoneTravel = true }).Object;
    }

    /// <summary>Returns the plan of a home building for the landing, where it can't be built or upgraded.</summary>
    private static BuildingPlan PlanOf(BuildingLook look, float x, float z)
        => HomeBuildings.All.First(plan => plan.Look == look) with { X = x, Z = z, StandsFromStart = true, Upgrade = UpgradeMethod.None };
}
