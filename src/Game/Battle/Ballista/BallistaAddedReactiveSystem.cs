using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Arms each ballista for its level. On a journey, also shows the mark on which the hero mans it, until the battle is decided; at home it can't be manned.
/// </summary>
public sealed class BallistaAddedReactiveSystem(
    GameContext context, IBallistaService service, BallistaClaim claim, IBattleController battle, IBuildingsProvider buildings, SignalBus signals,
    Lifetime lifetime) : BuildingRoleSystem<OcBallista, BallistaComponent>(context), IInitializable
{
    public const string AdPlacement = "ad_rewarded_ballista_refresh";

    public void Initialize()
    {
        service.OnLevelUp.Subscribe(_ => LevelUp()).TiedTo(lifetime);
        // Otherwise the hero could pay for shots at nobody.
        signals.GetSureVictories().Merge(battle.OnTravelLose).Subscribe(_ => Close()).TiedTo(lifetime);
    }

    protected override void SetUp(BuildingView building, OcBallista ballista)
    {
        claim.Offer(ballista);
        building.OnLevelChange.Subscribe(_ => Refresh(ballista)).TiedTo(ballista);
        Refresh(ballista);
    }

    private void Refresh(OcBallista ballista)
    {
        bool isBuilt = ballista.Building.Level > 0, canBeManned = isBuilt && battle.IsInBattle;
        if (isBuilt)
            ballista.Arm(service.Current);
        ballista.ActivateTriggerZone.Show(canBeManned);
    }

    private void Close()
    {
        foreach (var entity in buildings.GetBallista())
            entity.Ballista.Data.ActivateTriggerZone.Show(false);
    }

    private void LevelUp()
    {
        foreach (var entity in buildings.GetBallista())
        {
            Refresh(entity.Ballista.Data);
            entity.Building.ShowAnimation(BuildingView.Improves);
        }
    }
}
