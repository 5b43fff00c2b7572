namespace Keepshore.Game.Progression.Missions;

/// <summary>Creates missions of the kinds that are named in tables.</summary>
public sealed class MissionFactory(IServices services, Log log)
{
    /// <summary>Maximum number of times that a mission is replaced by the one it has to wait for.</summary>
    private const int MaxReplacements = 20;

    /// <summary>A new kind needs a class with its name, a line here, a row in MissionTypes.csv and its caption in the languages.</summary>
    private static readonly (string Name, Action<Bindings> Bind, Func<IServices, Mission> Make)[] Kinds =
    [
        Kind<MissionBuildBuildingX>(MissionBuildBuildingX.Kind),
        Kind<MissionUpgradeBuildingXToLevelY>(MissionUpgradeBuildingXToLevelY.Kind),
        Kind<MissionUnlockBuildingByDestroyResourceX>(MissionUnlockBuildingByDestroyResourceX.Kind),
        Kind<MissionGetXResOfTypeY>(MissionGetXResOfTypeY.Kind),
        Kind<MissionGetXResOfTypeYTutorial>(MissionGetXResOfTypeYTutorial.Kind),
        Kind<MissionGetXResOfTypeYFromZ>(MissionGetXResOfTypeYFromZ.Kind),
        Kind<MissionSpendXResOfTypeYInZ>(MissionSpendXResOfTypeYInZ.Kind),
        Kind<MissionSpendXResOfTypeYInZTutorial>(MissionSpendXResOfTypeYInZTutorial.Kind),
        Kind<MissionAttackXTimes>(MissionAttackXTimes.Kind),
        Kind<MissionWinBattleXTimes>(MissionWinBattleXTimes.Kind),
        Kind<MissionWinXBattles>(MissionWinXBattles.Kind),
        Kind<MissionDefeatXEnemies>(MissionDefeatXEnemies.Kind),
        Kind<MissionDestroyXEnemyUnitsFromBallista>(MissionDestroyXEnemyUnitsFromBallista.Kind),
        Kind<MissionGetLevelX>(MissionGetLevelX.Kind),
        Kind<MissionCompleteXOrders>(MissionCompleteXOrders.Kind),
        Kind<MissionPickupInteractiveObjectX>(MissionPickupInteractiveObjectX.Kind),
        Kind<MissionUpgradeSkillXToLevelY>(MissionUpgradeSkillXToLevelY.Kind),
        Kind<MissionMergeEquipmentXTimes>(MissionMergeEquipmentXTimes.Kind),
        Kind<MissionUpgradeEquipmentXTimes>(MissionUpgradeEquipmentXTimes.Kind),
        Kind<MissionGameLaunch>(MissionGameLaunch.Kind),
        Kind<MissionCompleteXMissions>(MissionCompleteXMissions.Kind),
        Kind<OpenXChests>(OpenXChests.Kind),
        Kind<StubMission>(StubMission.Kind),
    ];

    public static IEnumerable<string> KindNames => Kinds.Select(static kind => kind.Name);

    public static void BindKinds(Bindings bind)
    {
        bind.Single<MissionsMockGenerateProvider>();
        foreach (var (_, bindKind, _) in Kinds)
            bindKind(bind);
    }

    /// <summary>Returns null for an unknown kind.</summary>
    public Mission? Make(MissionData row) => Make(row, row.MissionType);

    /// <summary>
    /// Creates a goal outside the story. One that requires victories counts them itself, since those in the save belong to the story.
    /// </summary>
    /// <inheritdoc cref="Make(MissionData)"/>
    public Mission? MakeDaily(MissionData row) => Make(row, row.MissionType == MissionWinBattleXTimes.Kind ? MissionWinXBattles.Kind : row.MissionType);

    /// <summary>Creates the mission of a row, or the one that has to come first. Returns null for an unknown kind.</summary>
    public Mission? MakeStartable(MissionData row)
    {
        if (Make(row) is not { } own)
        {
            log.Error($"[{nameof(MissionsController)}] class not defined for mission type : {row.MissionType}");
            return null;
        }
        Mission? mission = own;
        for (int i = 0; i < MaxReplacements && mission is not null; i++)
        {
            if (mission.GetMockMissionData() is not { } first)
                return mission;
            mission = Make(first);
            mission?.SetMockData(own);
        }
        return own;
    }

    private Mission? Make(MissionData row, string type)
    {
        var (name, _, make) = Array.Find(Kinds, kind => kind.Name == type);
        if (name is null)
            return null;
        var mission = make(services);
        mission.SetMissionData(row);
        return mission;
    }

    private static (string, Action<Bindings>, Func<IServices, Mission>) Kind<T>(string name) where T : Mission
        => (name, static bind => bind.Transient<T>().ToItself(), static services => services.Get<T>());
}
