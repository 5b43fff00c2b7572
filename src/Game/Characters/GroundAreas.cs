namespace Keepshore.Game.Characters;

/// <summary>The kinds of ground in the levels, as bit masks of areas.</summary>
public static class GroundAreas
{
    public const uint Walkable = 1;

    /// <summary>Ground that is wide enough for a whole squad.</summary>
    public const uint WalkableFormation = 2;
}
