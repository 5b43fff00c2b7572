namespace Keepshore.Game.Data.Config;

/// <summary>Times of the windows.</summary>
public sealed class UiSettings
{
    /// <summary>Seconds that a simple hint stays.</summary>
    public float HintDurationShowSeconds = 2;
}
