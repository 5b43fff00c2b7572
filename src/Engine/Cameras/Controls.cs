namespace Keepshore.Engine.Cameras;

/// <summary>What the player steers, and what someone else may take from him for a while.</summary>
[Flags]
public enum Controls
{
    None = 0,

    /// <summary>The hero's steps.</summary>
    Movement = 1,

    /// <summary>What the cameras look at.</summary>
    Camera = 2,

    /// <summary>Presses and keys.</summary>
    Input = 4,
}
