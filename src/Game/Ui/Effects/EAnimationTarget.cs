namespace Keepshore.Game.Ui.Effects;

/// <summary>Where a panel slides.</summary>
public enum EAnimationTarget
{
    Left,
    Right,
    Up,
    Down,
}
