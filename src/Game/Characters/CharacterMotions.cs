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

    /// <summary>A blow has hit him.</summary>
    public const string Hurt = "hurt";

    /// <summary>He bears something on his back.</summary>
    public const string Carrying = "Stack";

    /// <summary>He breaks off his work.</summary>
    public const string StopWork = "attackStop";

    public const string Buy = "buy";
    public const string Sell = "sell";
    public const string Waving = "waving";
    public const string Victory = "victory";
    public const string StopVictory = "victoryStop";
    public const string Death = "death";
    public const string GetBuff = "buffGet";
}

/// <summary>The names under which clips tell what happens.</summary>
public static class ClipEvents
{
    public const string Attack = "AttackEvent";

    public const string Effect = "OnVfxAnimation";

    public const string Sound = "PlaySound";

    /// <summary>A sound whose clips play in turn begins with its first again.</summary>
    public const string ResetSound = "ResetSound";
}
