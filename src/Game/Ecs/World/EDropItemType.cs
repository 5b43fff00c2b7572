namespace Keepshore.Game.Ecs.World;

/// <summary>How the author of a level means a thing to be collected.</summary>
public enum EDropItemType
{
    Drop = 0,
    Give = 1,
}
