using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Construction.Castle;

/// <summary>The castle of the home island.</summary>
public sealed class OcCastleExpandMain : Role<OcCastleExpandMain, CastleExpandMainComponent>;

[Game(13)]
public sealed class CastleExpandMainComponent : DataComponent<OcCastleExpandMain>;

/// <summary>Makes a building the town hall, whose window lists the buildings of the town. At home it is the castle.</summary>
public sealed class OcTownHall : Role<OcTownHall, TownHallComponent>
{
    public TriggerZone? ActivateTriggerZone { get; init; }
}

[Game(42)]
public sealed class TownHallComponent : DataComponent<OcTownHall>;
