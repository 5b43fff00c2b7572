using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Progression.Missions;

/// <summary>
/// Counts something for which the player has to go into battle. The arrow to the place where battles start appears only while the
/// camera shows it.
/// </summary>
public abstract class AMissionCountInBattle(Scene scene) : AMissionCollectEventXTimes
{
    public override void FlyToTarget(Action? complete)
    {
        PointAt(scene.Find<StartBattleTriggerZone>()?.TriggerZone.Object);
        base.FlyToTarget(() =>
        {
            DestroyIndicator();
            complete?.Invoke();
        });
    }
}

/// <summary>Counts journeys to islands, whatever their outcome.</summary>
public sealed class MissionAttackXTimes(Scene scene, IUiBattleActivateMapViewPresenter map) : AMissionCountInBattle(scene)
{
    public const string Kind = "Attack_X_Times";

    protected override void CollectEvents(Action onEvent) => map.OnBattleActivateMap.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

public sealed class MissionWinXBattles(Scene scene, SignalBus signals) : AMissionCountInBattle(scene)
{
    /// <summary>Name of this kind in the table of missions.</summary>
    public const string Kind = "Win_X_Battles";

    protected override void CollectEvents(Action onEvent)
        => signals.GetVictories().Subscribe(_ => onEvent()).TiedTo(Disposable);
}

public sealed class MissionDefeatXEnemies(Scene scene, ICharactersController characters) : AMissionCountInBattle(scene)
{
    public const string Kind = "Defeat_X_Enemies";

    protected override void CollectEvents(Action onEvent)
        => characters.OnDeathCharacter.Where(static character => character.IsEnemy).Subscribe(_ => onEvent()).TiedTo(Disposable);
}

/// <summary>Counts enemies that were killed by a ballista on an island.</summary>
public sealed class MissionDestroyXEnemyUnitsFromBallista(Scene scene, ISceneController scenes, ICharactersController characters) : AMissionCountInBattle(scene)
{
    public const string Kind = "Destroy_X_Enemy_Units_From_Ballista";

    protected override void CollectEvents(Action onEvent)
    {
        if (scenes.IsTravelLevel)
            characters.OnDeathCharacter.Where(static character => character is { IsEnemy: true,
                DamagingLast: BuildingView { Entity.HasBallista: true } }).Subscribe(_ => onEvent()).TiedTo(Disposable);
    }
}

/// <summary>
/// Requires victories on islands. <see cref="StoryPosition"/> counts them, because the mission itself exists only at home, where it starts again.
/// </summary>
public sealed class MissionWinBattleXTimes(Scene scene, IGameDataController data) : AMissionCollectEventXTimes
{
    /// <summary>Name of this kind in the table of missions.</summary>
    public const string Kind = "WinBattle_X_Times";

    private GameDataVo Save => data.CurrentGameData;

    /// <summary>Does nothing, since the victories themselves are in the save.</summary>
    public override void SetProgress(float progress)
    {
    }

    protected override void CollectEvents(Action onEvent)
    {
        int won = Math.Min(Save.MissionBattleWinCount, RequiredCount);
        if (won == RequiredCount)
            Save.MissionBattleWinCount = 0;
        for (; won > 0; won--)
            onEvent();
        if (IsDispose)
            return;
        if (scene.Find<StartBattleTriggerZone>() is { } zone)
            PointAt(zone.TriggerZone.Object);
        else
            CompleteWithError($"Mission {MissionData} StartBattleTriggerZone component not found on scene");
    }
}
