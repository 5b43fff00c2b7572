using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Battle.Islands;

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

/// <summary>An enemy's keep, whose fall wins the battle.</summary>
public sealed class OcCastleMainLevel : Role<OcCastleMainLevel, CastleMainLevelComponent>
{
    public SoundFxData? SoundVictory { get; init; }
}

[Game(14)]
public sealed class CastleMainLevelComponent : DataComponent<OcCastleMainLevel>;
