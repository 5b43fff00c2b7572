using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Buildings.Castle;

/// <summary>A castle whose fall doesn't win the battle, unlike that of an <see cref="OcCastleMainLevel"/>. No building of the game has this role.</summary>
public sealed class OcCastle : Role<OcCastle, CastleComponent>;

[Game(12)]
public sealed class CastleComponent : DataComponent<OcCastle>;

/// <summary>The castle of the home island.</summary>
public sealed class OcCastleExpandMain : Role<OcCastleExpandMain, CastleExpandMainComponent>;

[Game(13)]
public sealed class CastleExpandMainComponent : DataComponent<OcCastleExpandMain>;

/// <summary>An enemy's keep, whose fall wins the battle.</summary>
public sealed class OcCastleMainLevel : Role<OcCastleMainLevel, CastleMainLevelComponent>
{
    public SoundFxData? SoundVictory { get; init; }
}

[Game(14)]
public sealed class CastleMainLevelComponent : DataComponent<OcCastleMainLevel>;

/// <summary>Makes a building the town hall, whose window lists the buildings of the town. At home it is the castle.</summary>
public sealed class OcTownHall : Role<OcTownHall, TownHallComponent>
{
    public TriggerZone? ActivateTriggerZone { get; init; }
}

[Game(42)]
public sealed class TownHallComponent : DataComponent<OcTownHall>;
