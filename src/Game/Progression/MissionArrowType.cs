namespace Keepshore.Game.Progression;

/// <summary>The arrow that leads to a mission's goal.</summary>
public enum MissionArrowType
{
    Tutorial = 0,
    Common = 1,
    None = 2,
    Custom = 3,
}
