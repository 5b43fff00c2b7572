using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Places the squads that sailed with the hero at the landing, each in the formation of its barracks.</summary>
public sealed class LandedArmy(
    SignalBus signals, ISceneController scenes, IGameDataController data, IBuildingsProvider buildings, IProductionCharacterExecuteSystem production, Lifetime lifetime, Log log) : IInitializable
{
    public void Initialize()
    {
        if (scenes.IsTravelLevel)
            signals.GetStream<SignalLevelStart>().Take(1).Subscribe(_ => CheckArmyTransfer()).TiedTo(lifetime);
    }

    private void CheckArmyTransfer()
    {
        foreach (var squad in data.CurrentGameData.ArmyTransfer ?? [])
        {
            if (buildings.GetBuildingViewById(squad.BuildingId ?? "") is { } building)
                Restore(squad, building);
            else
                log.Error($"[BattleController] CheckArmyTransfer error data in level {scenes.GetLastLevelName}; building not found id : {squad.BuildingId}");
        }
    }

    /// <summary>Restores the soldiers of a squad. Other buildings only transfer their level.</summary>
    private void Restore(ArmyTransferVo squad, BuildingView building)
    {
        if (squad.Characters is null || !building.Entity.HasProductionAdvancedCharacter || building.Entity.HasHireRecruits)
            return;
        building.Entity.ProductionAdvancedCharacter.Data.SquadFormation?.SetMaxCountIndicators(squad.Characters.Count);
        foreach (string soldier in squad.Characters)
            production.ProduceFromTransferData(building.Entity, soldier);
    }
}
