using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Progression.Tables;

/// <summary>The story's missions in order, and the kinds there are.</summary>
public sealed class MissionsData : DataContainerBase
{
    [PageName("MissionsData"), RemoteKey("missions_data")]
    public List<MissionData> MissionsDatas = [];

    [PageName("MissionTypes")]
    public List<MissionTypeInfo> MissionTypeInfos = [];

    public override void ImportDataComplete() => MissionTypeInfos.RemoveAll(static info => info.AllowedMissionTypes.Length == 0);
}
