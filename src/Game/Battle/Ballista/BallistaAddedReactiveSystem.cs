using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Lets the hero man a ballista on an island by standing beside it until its mark is full. A run is free once per cooldown; in between it costs
/// a ticket or an advert. At home the ballista is only decoration.
/// </summary>
public sealed class BallistaAddedReactiveSystem(
    GameContext context, SignalBus signals, GameConfig config, IBallistaService service, BallistaRun run, IBattleController battle, IBuildingsProvider buildings, ISceneController scenes,
    StandingClaims standing, Clock clock, Lifetime lifetime) : BuildingRoleSystem<OcBallista, BallistaComponent>(context), IInitializable, ISetLoadedData
{
    public const string AdPlacement = "ad_rewarded_ballista_refresh";

    private LevelVo _save = new();

    private Dictionary<string, DateTime> LastUsedTimes => _save.BallistasLastUsedTime ??= [];

    private TimeSpan Cooldown => TimeSpan.FromSeconds(config.ballistaCooldown);

    public void Initialize()
    {
        service.OnLevelUp.Subscribe(_ => LevelUp()).TiedTo(lifetime);
        signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).Subscribe(_ => CheckZones()).TiedTo(lifetime);
        battle.OnTravelLose.Subscribe(_ => CheckZones()).TiedTo(lifetime);
    }

    public void SetLoadedData(GameDataVo data, bool useDefaultData) => _save = data.LevelVo;

    /// <summary>Returns the time until the next free run, or zero if one is available now.</summary>
    public TimeSpan GetCooldown(OcBallista ballista)
    {
        if (!LastUsedTimes.TryGetValue(ballista.Building.Guid, out var lastUsed))
            return TimeSpan.Zero;
        var left = lastUsed + Cooldown - clock.UtcNow;
        // If the clock was set back, the ballista must not stay locked for days.
        return left > TimeSpan.Zero && left <= Cooldown ? left : TimeSpan.Zero;
    }

    protected override void SetUp(BuildingView building, OcBallista ballista)
    {
        standing.Offer(ballista.ActivateTriggerZone, AdPlacement, () => ManPaid(ballista), free: () => GetCooldown(ballista) == TimeSpan.Zero ? () => ManFree(ballista) : null);
        building.OnLevelChange.Subscribe(_ => Check(ballista)).TiedTo(ballista);
        Check(ballista);
    }

    private void Check(OcBallista ballista)
    {
        bool isBuilt = ballista.Building.Level > 0, isUsed = isBuilt && scenes.IsTravelLevel && battle.Outcome == BattleOutcome.Open;
        if (isBuilt)
            ballista.Arm(service.Current);
        ballista.ActivateTriggerZone.Show(isUsed);
    }

    private void CheckZones()
    {
        foreach (var entity in buildings.GetBallista())
            Check(entity.Ballista.Data);
    }

    private void LevelUp()
    {
        foreach (var entity in buildings.GetBallista())
        {
            Check(entity.Ballista.Data);
            entity.BuildingView.BuildingView.ShowAnimation("upgrade");
        }
    }

    private void ManFree(OcBallista ballista)
    {
        if (!run.Begin(ballista, unused: () => Free(ballista)))
            return;
        LastUsedTimes[ballista.Building.Guid] = clock.UtcNow;
        signals.Fire(new SignalSaveGame());
    }

    /// <summary>If the hero died during the advert, the player gets his paid run later.</summary>
    private void ManPaid(OcBallista ballista)
    {
        if (!run.Begin(ballista, unused: () => Free(ballista)))
            Free(ballista);
    }

    /// <summary>Makes the next run free.</summary>
    private void Free(OcBallista ballista)
    {
        LastUsedTimes.Remove(ballista.Building.Guid);
        signals.Fire(new SignalSaveGame());
    }
}
