namespace Keepshore.Game.Ecs.World;

/// <summary>How the player is told of what he got.</summary>
public enum ENotificationType
{
    Popup = 0,
    Indicator = 1,
}
