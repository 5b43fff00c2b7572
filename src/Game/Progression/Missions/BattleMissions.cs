using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Counts what happens in battles. Only who asks for the way is shown where they begin.</summary>
public abstract class AMissionCountInBattle(Scene scene) : AMissionCollectEventXTimes
{
    public sealed override void FlyToTarget(Action? complete)
    {
        PointAt(scene.Find<StartBattleTriggerZone>()?.TriggerZone.Object);
        base.FlyToTarget(() =>
        {
            DestroyIndicator();
            complete?.Invoke();
        });
    }
}

/// <summary>Journeys to islands, whatever comes of them.</summary>
public sealed class MissionAttackXTimes(Scene scene, IUiBattleActivateMapViewPresenter map) : AMissionCountInBattle(scene)
{
    protected override void CollectEvents(Action onEvent) => map.OnBattleActivateMap.Subscribe(_ => onEvent()).TiedTo(Disposable);
}

public sealed class MissionWinXBattles(Scene scene, SignalBus signals) : AMissionCountInBattle(scene)
{
    protected override void CollectEvents(Action onEvent)
        => signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).Subscribe(_ => onEvent()).TiedTo(Disposable);
}

public sealed class MissionDefeatXEnemies(Scene scene, ICharactersController characters) : AMissionCountInBattle(scene)
{
    protected override void CollectEvents(Action onEvent)
        => characters.OnDeathCharacter.Where(static character => character.IsEnemy).Subscribe(_ => onEvent()).TiedTo(Disposable);
}

/// <summary>Only the last blow counts, and only on islands.</summary>
public sealed class MissionDestroyXEnemyUnitsFromBallista(Scene scene, ISceneController scenes, ICharactersController characters) : AMissionCountInBattle(scene)
{
    protected override void CollectEvents(Action onEvent)
    {
        if (scenes.IsTravelLevel)
            characters.OnDeathCharacter.Where(static character => character is { IsEnemy: true, DamagingLast: BuildingView { Entity.HasBallista: true } }).Subscribe(_ => onEvent()).TiedTo(Disposable);
    }
}

/// <summary>Asks for victories on islands. The save counts those that no mission has asked for yet, so one from before the mission counts too.</summary>
public sealed class MissionWinBattleXTimes(Scene scene, IGameDataController data) : AMissionCollectEventXTimes
{
    private GameDataVo Save => data.CurrentGameData;

    public override void SetProgress(float progress)
    {
    }

    protected override void CollectEvents(Action onEvent)
    {
        int won = Math.Min(Save.MissionBattleWinCount, RequiredCount);
        // More than it asks for is left to the next one.
        if (won == RequiredCount)
            Save.MissionBattleWinCount -= won;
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
