using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Construction.Castle;

/// <summary>The court of an enemy's castle, where the hero captures the island. Its keep is an <see cref="OcCastleMainLevel"/>.</summary>
public sealed class OcCastle : Role<OcCastle, CastleComponent>
{
    public CompleteLevelTriggerZone? CompleteLevelTriggerZone { get; private set; }

    protected override void Init()
    {
        CompleteLevelTriggerZone = Object.Get<CompleteLevelTriggerZone>();
        base.Init();
    }
}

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
