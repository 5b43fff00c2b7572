namespace Keepshore.Game.Ui.Layouts;

/// <summary>How a count that is no whole number becomes one.</summary>
public enum ERoundType
{
    Default,
    Floor,
    Ceil,
}
