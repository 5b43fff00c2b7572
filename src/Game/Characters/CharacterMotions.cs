namespace Keepshore.Game.Characters;

/// <summary>Names of triggers, flags and numbers on the animators of characters.</summary>
public static class CharacterMotions
{
    /// <summary>From 0 (at rest) to 1 (at full speed).</summary>
    public const string Speed = "CurrentNormalizedSpeed";

    /// <summary>The factor by which the clip of a blow is played faster.</summary>
    public const string AttackSpeed = "AttackSpeedMultiplier";

    /// <summary>Set while the character holds a tool or a weapon.</summary>
    public const string Armed = "armed";

    /// <summary>The character was hit.</summary>
    public const string Hurt = "hurt";

    /// <summary>Set while the character carries something on its back.</summary>
    public const string Carrying = "Stack";

    /// <summary>The character breaks off its work.</summary>
    public const string StopWork = "attackStop";

    public const string Buy = "buy";
    public const string Sell = "sell";
    public const string Waving = "waving";
    public const string Victory = "victory";
    public const string Death = "death";
    public const string GetBuff = "buffGet";
}

/// <summary>The names of the events in clips.</summary>
public static class ClipEvents
{
    public const string Attack = "AttackEvent";

    public const string Effect = "OnVfxAnimation";

    public const string Sound = "PlaySound";

    /// <summary>Makes a sound whose clips play in turn start again with the first one.</summary>
    public const string ResetSound = "ResetSound";
}
