namespace Keepshore.Game.Characters;

/// <summary>The areas of the ground, as bit masks. So far, all ground of the levels belongs to both.</summary>
public static class GroundAreas
{
    public const uint Walkable = 1;

    /// <summary>Ground on which whole squads march.</summary>
    public const uint WalkableFormation = 2;
}
