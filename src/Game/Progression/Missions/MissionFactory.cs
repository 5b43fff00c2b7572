using Keepshore.Engine.Composition;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Makes missions of the kinds that tables name.</summary>
public sealed class MissionFactory(IServices services, GameConfig config, ILocalizationProvider localization)
{
    /// <summary>A new kind needs its class, a line here and one in the table of its captions.</summary>
    private static readonly (string Name, Action<Bindings> Bind, Func<IServices, Mission> Make)[] Kinds =
    [
        Kind<MissionGameLaunch>("GameLaunch"),
        Kind<MissionCompleteXMissions>("Complete_X_Missions"),
        Kind<MissionMergeEquipmentXTimes>("MergeEquipment_X_Times"),
        Kind<MissionUpgradeEquipmentXTimes>("UpgradeEquipment_X_Times"),
        Kind<MissionWinXBattles>("Win_X_Battles"),
        Kind<MissionDefeatXEnemies>("Defeat_X_Enemies"),
        Kind<StubMission>("DummyMission"),
    ];

    public static void BindKinds(Bindings bind)
    {
        foreach (var (_, bindKind, _) in Kinds)
            bindKind(bind);
    }

    /// <summary>Null when there is no such kind.</summary>
    public Mission? Make(MissionData row)
    {
        var (name, _, make) = Array.Find(Kinds, kind => kind.Name == row.MissionType);
        if (name is null)
            return null;
        var mission = make(services);
        mission.SetMissionData(row);
        mission.SetCaptionTemplate(GetCaption(row));
        return mission;
    }

    /// <summary>In the player's language, with places for what the mission is about.</summary>
    public string GetCaption(MissionData row) => localization.Get(config.GetMissionCaptionTemplate(row.MissionType));

    private static (string, Action<Bindings>, Func<IServices, Mission>) Kind<T>(string name) where T : Mission
        => (name, static bind => bind.Transient<T>().ToItself(), static services => services.Get<T>());
}

/// <summary>Is reached as soon as it starts, for a reward between others.</summary>
public sealed class StubMission : Mission
{
    public override void Init() => Complete();

    public override float GetProgressValue() => 1;

    public override string GetProgressBarText() => "";
}
