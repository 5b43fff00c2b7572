namespace Keepshore.Game.Characters;

/// <summary>Whom a character helps when a friend is attacked.</summary>
public enum EFriendHelpMode
{
    Ignore = 0,
    Anyone = 1,
    Squad = 2,
}
