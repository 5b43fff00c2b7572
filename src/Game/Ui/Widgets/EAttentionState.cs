
namespace Keepshore.Game.Ui.Widgets;

/// <summary>Why a badge calls the player.</summary>
public enum EAttentionState
{
    None,
    Simple,
    Upgrade,
    New,
    UpgradeGreen,
}
