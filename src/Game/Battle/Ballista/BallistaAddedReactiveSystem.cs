using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Sounds;
using R3;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Lets the hero man a ballista on islands: he stands beside it until its ground is full. Now and then that is free, and in between it
/// costs a ticket or an advert. At home it only stands there.
/// </summary>
public sealed class BallistaAddedReactiveSystem(
    GameContext context, SignalBus signals, GameConfig config, IBallistaService service, BallistaRun run, IBattleController battle, IBuildingsProvider buildings, ISceneController scenes,
    Claims claims, TweenSystem tweens, Clock clock, Lifetime lifetime) : BuildingRoleSystem<OcBallista, BallistaComponent>(context), IInitializable, ISetLoadedData
{
    public const string AdPlacement = "ad_rewarded_ballista_refresh";

    private LevelVo _save = new();
    private Tween _activateTween;
    private Tween _sendAnalyticsTween;

    private Dictionary<string, DateTime> LastUsedTimes => _save.BallistasLastUsedTime ??= [];

    private TimeSpan Cooldown => TimeSpan.FromSeconds(config.ballistaCooldown);

    public void Initialize()
    {
        service.OnLevelUp.Subscribe(_ => LevelUp()).TiedTo(lifetime);
        signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).Subscribe(_ => CheckZones()).TiedTo(lifetime);
        battle.OnTravelLose.Subscribe(_ => CheckZones()).TiedTo(lifetime);
    }

    public void SetLoadedData(GameDataVo data, bool useDefaultData) => _save = data.LevelVo;

    /// <summary>Until the next free run; zero when it can be had now.</summary>
    public TimeSpan GetCooldown(OcBallista ballista)
    {
        if (!LastUsedTimes.TryGetValue(ballista.Building.Guid, out var lastUsed))
            return TimeSpan.Zero;
        var left = lastUsed + Cooldown - clock.UtcNow;
        // A clock that was set back must not lock it for days.
        return left > TimeSpan.Zero && left <= Cooldown ? left : TimeSpan.Zero;
    }

    protected override void SetUp(BuildingView building, OcBallista ballista)
    {
        ballista.ActivateTriggerZone.OnActivate.Subscribe(_ => Enter(ballista)).TiedTo(ballista);
        ballista.ActivateTriggerZone.OnDeactivate.AsUnitObservable().Merge(ballista.ActivateTriggerZone.OnSwitchOff).Subscribe(_ => Leave(ballista)).TiedTo(ballista);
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

    private void Enter(OcBallista ballista)
    {
        bool isFree = GetCooldown(ballista) == TimeSpan.Zero;
        if (run.IsInAttackProcess || !isFree && !claims.CanPay(AdPlacement))
            return;
        signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBallistaActivation));
        float seconds = config.GetAdConfigData().RwTriggerActivateTime;
        Stop();
        _activateTween = tweens.Value(0, 1, seconds, ballista.ActivateTriggerZone.CanvasTriggerZone!.SetProgress).Ease(Eases.Linear).TiedTo(ballista).Then(() => Activate(ballista));
        if (!isFree)
            _sendAnalyticsTween = tweens.RealDelay(seconds / 2, () => claims.TellLookedAt(AdPlacement)).TiedTo(ballista);
    }

    private void Leave(OcBallista ballista)
    {
        signals.Fire(new SignalStopSoundFx(config.GetSoundData().soundBallistaActivation));
        Stop();
        ballista.ActivateTriggerZone.CanvasTriggerZone!.SetProgress(0);
    }

    private void Stop()
    {
        _activateTween.Kill();
        _sendAnalyticsTween.Kill();
    }

    private void Activate(OcBallista ballista)
    {
        ballista.ActivateTriggerZone.CanvasTriggerZone!.SetProgress(0);
        if (GetCooldown(ballista) > TimeSpan.Zero)
        {
            claims.ForTicketOrAdvert(AdPlacement, () => BeginPaid(ballista));
        }
        else if (run.Begin(ballista))
        {
            LastUsedTimes[ballista.Building.Guid] = clock.UtcNow;
            signals.Fire(new SignalSaveGame());
        }
    }

    private void BeginPaid(OcBallista ballista)
    {
        // Whoever has fallen during the advert gets his run later.
        if (!run.Begin(ballista))
            LastUsedTimes.Remove(ballista.Building.Guid);
    }
}
