namespace Keepshore.Game.Characters;

/// <summary>The names under which clips tell what happens.</summary>
public static class ClipEvents
{
    public const string Attack = "AttackEvent";

    public const string Effect = "OnVfxAnimation";

    public const string Sound = "PlaySound";

    /// <summary>A sound whose clips play in turn begins with its first again.</summary>
    public const string ResetSound = "ResetSound";
}
