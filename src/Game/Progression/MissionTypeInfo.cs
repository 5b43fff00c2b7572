namespace Keepshore.Game.Progression;

/// <summary>The words' key for the caption of one kind of mission.</summary>
public sealed class MissionTypeInfo
{
    public string AllowedMissionTypes = "";
    public string CaptionTemplate = "";
}
