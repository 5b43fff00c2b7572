using System.Numerics;
using Keepshore.Content.Effects;
using Keepshore.Content.Signs;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;

namespace Keepshore.Content.Buildings;

/// <summary>What every island has where the boat lands: the places of the squads that sailed along, and before them the line where the battle begins.</summary>
public static class Landing
{
    private const float SignSize = 4, Width = 44, Ahead = 6;

    /// <summary>Beside the hero and behind him, so that he goes first.</summary>
    private static readonly (string Id, float X, float Z)[] Squads = [("BuildingSquad1", -5, -1), ("BuildingSquad2", 5, -1), ("BuildingSquad3", -5, -5)];

    /// <summary>The hero stands in its middle and looks towards +z.</summary>
    public static SceneObject Make()
    {
        var landing = new SceneObject("Landing");
        foreach (var (id, x, z) in Squads)
        {
            var squad = landing.Add(new SceneObject(id));
            foreach (var role in Barracks.Squad(squad, x, z, yaw: 0))
                squad.Add(role);
            squad.Add(new BuildingView(id));
        }
        landing.Add(BallistaPost.OnIsland()).Transform.LocalPosition = new Vector3(9, 0, 3);
        var (zone, line) = (new TriggerZone { CanvasTriggerZone = ZoneSigns.Use(SignBook.Flag, SignSize) }, new TriggerZone { stopToActivate = false });
        landing.Add(Ground("Battle", SignSize, zone)).Add(zone.CanvasTriggerZone.Object);
        landing.Add(Ground("Line", Width, line)).Add(ZoneSigns.Use(SignBook.Flag, SignSize).Object);
        landing.Add(new SceneObject("Start", new StartBattleTriggerZone { TriggerZone = zone, TriggerZoneAutoBattle = line, FXBattleStart = Feasts.Ring }));
        return landing;
    }

    private static SceneObject Ground(string name, float width, TriggerZone zone)
    {
        var ground = new SceneObject(name, new TriggerVolume(Shape.Box(new Vector3(width, 3, SignSize))), zone);
        ground.Transform.LocalPosition = new Vector3(0, 0, Ahead);
        return ground;
    }
}
