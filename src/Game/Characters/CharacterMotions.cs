namespace Keepshore.Game.Characters;

/// <summary>What the game tells the animators of characters.</summary>
public static class CharacterMotions
{
    /// <summary>From 0 at rest to 1 at a run.</summary>
    public const string Speed = "CurrentNormalizedSpeed";

    /// <summary>How much faster the clip of a blow is played.</summary>
    public const string AttackSpeed = "AttackSpeedMultiplier";

    /// <summary>He has a tool or a weapon in his hand.</summary>
    public const string Armed = "armed";

    public const string Waving = "waving";
    public const string Victory = "victory";
    public const string GetBuff = "buffGet";
}
