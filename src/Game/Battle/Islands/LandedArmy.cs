using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Places the squads that sailed with the hero in their formations at the landing.</summary>
public sealed class LandedArmy(
    SignalBus signals, ISceneController scenes, IGameDataController data, IBuildingsProvider buildings, IProductionCharacterExecuteSystem production,
    Lifetime lifetime, Log log) : IInitializable
{
    public void Initialize()
    {
        if (scenes.IsTravelLevel)
            signals.GetStream<SignalLevelStart>().Take(1).Subscribe(_ => CheckArmyTransfer()).TiedTo(lifetime);
    }

    private void CheckArmyTransfer()
    {
        foreach (var transfer in data.CurrentGameData.ArmyTransfer)
        {
            if (buildings.GetBuildingViewById(transfer.BuildingId ?? "") is { } building)
                Restore(transfer, building);
            else
                log.Error($"[BattleController] CheckArmyTransfer error data in level {scenes.GetLastLevelName}; building not found id : {transfer.BuildingId}");
        }
    }

    /// <summary>
    /// Restores the soldiers of a squad. Does nothing for other buildings, such as the tavern with its recruits: only their level was transferred.
    /// </summary>
    private void Restore(ArmyTransferVo transfer, BuildingView building)
    {
        if (transfer.Characters is null || !building.Entity.HasProductionAdvancedCharacter || building.Entity.HasHireRecruits)
            return;
        building.Entity.ProductionAdvancedCharacter.Data.SquadFormation?.SetMaxCountIndicators(transfer.Characters.Count);
        foreach (string soldier in transfer.Characters)
            production.ProduceFromTransferData(building.Entity, soldier);
    }
}
