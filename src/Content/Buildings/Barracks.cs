using Keepshore.Content.Effects;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Display;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Soldiers;

namespace Keepshore.Content.Buildings;

/// <summary>The roles of the buildings with soldiers, and of the pier.</summary>
public static class Barracks
{
    private const float PierHeight = .12f;

    private static readonly int[] LargeSquads = [3, 4, 5, 6, 5, 6, 7, 8, 6, 8, 10, 12], SmallSquads = [2, 3, 4, 5, 4, 5, 6, 7, 6, 8, 10, 12];

    /// <summary>The squads of each building, from its first level on.</summary>
    public static readonly IReadOnlyDictionary<string, ProductionAdvanceCharacterData[]> Squads = new Dictionary<string, ProductionAdvanceCharacterData[]>
    {
        [Army.Spears.Id] = InRanks(LargeSquads, "SoldierSpear", "SoldierSword", "SoldierGuard"),
        [Army.Archers.Id] = InRanks(LargeSquads, "ArcherHunter", "ArcherRanger", "ArcherWarden"),
        [Army.Heavies.Id] = InRanks(SmallSquads, "HeavyMace", "HeavyHalberd", "HeavyPaladin"),
        [Foods.Tavern.Id] = [new("Recruit", 3), new("Recruit", 4), new("Recruit", 5), new("RecruitVeteran", 4, 2), new("RecruitVeteran", 5, 2)],
    };

    /// <summary>Returns the role of a building with a squad. The name of the building's object determines the squad.</summary>
    /// <param name="x">Position of the squad, relative to the building's middle.</param>
    /// <param name="z">See <paramref name="x"/>.</param>
    /// <param name="yaw">Direction in which the squad looks, in degrees; towards the camera by default.</param>
    public static Component[] Squad(SceneObject building, float x, float z, float yaw = 180)
    {
        building.Add(GroundMarks.Squad().At(x, 0, z));
        return [MakeSquad(building, x, z, yaw)];
    }

    /// <summary>Returns the roles of a building that trains soldiers by order, and without orders on islands and at its highest level.</summary>
    /// <param name="interval">Seconds of training per soldier.</param>
    /// <inheritdoc cref="Squad"/>
    public static Component[] Militia(SceneObject building, float x, float z, float interval = 3)
    {
        const float RingHeight = 4;
        var zone = Spots.Add(building, "Call", new(x, z - 3.4f), SymbolBook.Shield);
        var formation = AddFormation(building, x, z, yaw: 180);
        var camera = new VirtualCamera { Priority = 1, Offset = Viewpoint.NormalOffset * .6f };
        building.Add(new SceneObject("Squad camera", camera) { IsActive = false });
        camera.Follow(formation.Object, zone.Object);
        var yard = new OcProductionCharacter
        {
            Characters = ["Militia", "MilitiaVeteran", "MilitiaGuard"], MaxUnits = [2, 3, 4, 5, 6], AutoFromLevel = 5, productionInterval = interval,
            SquadFormation = formation, SpawnPoint = AddDoor(building), VfxSpawnCharacter = Celebrations.Ring,
        };
        return
        [
            new OcProduce { TriggerZoneActivate = zone, VirtualCamera = camera }, yard,
            new TrainingProgress(yard, Rings.AddOver(building, RingHeight)),
        ];
    }

    /// <summary>Returns the roles of the militia yard at home, where the player can also replace its soldiers with better ones.</summary>
    /// <inheritdoc cref="Squad"/>
    public static Component[] MilitiaWithDrill(SceneObject building, float x, float z)
    {
        var militia = Militia(building, x, z);
        return
        [
            .. militia, new OcUnitUpgrade
            {
                ActivateTriggerZone = Spots.Add(building, "Drill", new(-3.4f, z - 3.4f), SymbolBook.Swords),
                OcProductionCharacters = [.. militia.OfType<OcProductionCharacter>()],
            },
        ];
    }

    /// <summary>Returns the roles of a building whose squad can be hired on islands.</summary>
    /// <param name="muster">Where the hired squad waits for the battle, relative to the building's middle.</param>
    /// <inheritdoc cref="Squad"/>
    public static Component[] Recruits(SceneObject building, float x, float z, float yaw = 180, Vector2 muster = default)
        =>
        [
            MakeSquad(building, x, z, yaw),
            new OcHireRecruits
            {
                ActivateTriggerZone = Spots.Add(building, "Hire", new(x, z - 3.4f), SymbolBook.Shield),
                SquadFormationsBattleRoot = building.Add(new SceneObject("Muster").At(muster.X, 0, muster.Y, yaw)),
            },
        ];

    /// <summary>Returns the roles of the pier. At its end the player chooses a destination.</summary>
    public static Component[] Pier(SceneObject pier)
    {
        var end = Spots.Add(pier, "End", new(0, -13.2f), SymbolBook.Flag);
        end.Transform.LocalPosition += new Vector3(0, PierHeight, 0);
        return [new StartBattleTriggerZone { TriggerZone = end, IsZoneTravel = true, RequiredBuilding = pier.Require<BuildingView>() }];
    }

    private static OcProductionAdvancedCharacter MakeSquad(SceneObject building, float x, float z, float yaw) => new(Squads[building.Name])
    {
        SquadFormation = AddFormation(building, x, z, yaw), SpawnPoint = AddDoor(building), VfxSpawnCharacter = Celebrations.Ring,
    };

    /// <summary>Each group of four levels has its own kind of soldier, with one star more than the kind before.</summary>
    private static ProductionAdvanceCharacterData[] InRanks(int[] sizes, params string[] kinds)
        => [.. sizes.Select((size, i) => new ProductionAdvanceCharacterData(kinds[i / 4], size, 1 + i / 4))];

    private static SquadFormation AddFormation(SceneObject building, float x, float z, float yaw)
        => building.Add(new SceneObject("Formation", new SquadFormation()).At(x, 0, z, yaw)).Require<SquadFormation>();

    private static SceneObject AddDoor(SceneObject building) => building.Add(new SceneObject("Door").At(2.2f, 0, -2.7f));
}
