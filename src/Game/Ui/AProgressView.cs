namespace Keepshore.Game.Ui;

/// <summary>Shows the progress of something.</summary>
public abstract class AProgressView : Component
{
    public virtual void SetActive(bool isActive) => Object.IsActive = isActive;

    /// <param name="value">From 0 to 1.</param>
    public abstract void SetProgress(float value);
}
