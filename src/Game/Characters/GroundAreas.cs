namespace Keepshore.Game.Characters;

/// <summary>The kinds of ground that the levels are made of, as sets of areas.</summary>
public static class GroundAreas
{
    public const uint Walkable = 1;

    /// <summary>Wide enough for a whole squad.</summary>
    public const uint WalkableFormation = 2;
}
