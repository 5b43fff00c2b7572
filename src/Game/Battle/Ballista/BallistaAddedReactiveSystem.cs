using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Lets the hero man the ballista on a journey by standing on its mark until that is full. A run is free once per cooldown; in between it costs a
/// ticket or an advert. At home it can't be manned.
/// </summary>
public sealed class BallistaAddedReactiveSystem(
    GameContext context, SignalBus signals, IBallistaService service, BallistaRun run, BallistaCooldowns cooldowns, IBattleController battle, IBuildingsProvider buildings,
    ISceneController scenes, StandingClaims standing, Lifetime lifetime) : BuildingRoleSystem<OcBallista, BallistaComponent>(context), IInitializable
{
    public const string AdPlacement = "ad_rewarded_ballista_refresh";

    public void Initialize()
    {
        service.OnLevelUp.Subscribe(_ => LevelUp()).TiedTo(lifetime);
        signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).Subscribe(_ => RefreshAll()).TiedTo(lifetime);
        battle.OnTravelLose.Subscribe(_ => RefreshAll()).TiedTo(lifetime);
    }

    protected override void SetUp(BuildingView building, OcBallista ballista)
    {
        standing.Offer(ballista.ActivateTriggerZone, AdPlacement, () => ManPaid(ballista), free: () => cooldowns.GetLeft(ballista) == TimeSpan.Zero ? () => ManFree(ballista) : null);
        building.OnLevelChange.Subscribe(_ => Refresh(ballista)).TiedTo(ballista);
        Refresh(ballista);
    }

    private void Refresh(OcBallista ballista)
    {
        bool isBuilt = ballista.Building.Level > 0, canBeManned = isBuilt && scenes.IsTravelLevel && battle.Outcome == BattleOutcome.Open;
        if (isBuilt)
            ballista.Arm(service.Current);
        ballista.ActivateTriggerZone.Show(canBeManned);
    }

    private void RefreshAll()
    {
        foreach (var entity in buildings.GetBallista())
            Refresh(entity.Ballista.Data);
    }

    private void LevelUp()
    {
        foreach (var entity in buildings.GetBallista())
        {
            Refresh(entity.Ballista.Data);
            entity.BuildingView.BuildingView.ShowAnimation("upgrade");
        }
    }

    private void ManFree(OcBallista ballista)
    {
        if (run.Begin(ballista, unused: () => cooldowns.End(ballista)))
            cooldowns.Begin(ballista);
    }

    /// <summary>If the ballista can no longer be manned after the advert, the next run is free, since the player has paid for one.</summary>
    private void ManPaid(OcBallista ballista)
    {
        if (!run.Begin(ballista, unused: () => cooldowns.End(ballista)))
            cooldowns.End(ballista);
    }
}
