namespace Keepshore.Game.Ui.Utils;

/// <summary>Why a badge calls the player.</summary>
public enum EAttentionState
{
    None,
    Simple,
    Upgrade,
    New,
    UpgradeGreen,
}
